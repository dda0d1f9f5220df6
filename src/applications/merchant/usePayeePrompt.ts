/*
 * Decides what the prompt shows on a page and what its buttons do. The user's records and the
 * synced merchant profiles go through buildPayeeReminders; the result is split into urgent
 * provider links, blocking tasks and notices of a review, with dismissals taken into account.
 * Dismissals live in state and, unless told otherwise, in the device storage, so acting on a
 * reminder changes the next split. The state belongs to one user, so the component using this must
 * be remounted for another.
 */
import { useState } from 'react';
import { useNavigate } from 'react-router';
import { loadRecipientRequirement } from '#applications/entity/recipientRequirement.ts';
import { loadOwnApplications } from '#applications/record/roleApplication.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { isSupplierWebPath, MERCHANT_PAYEE_ROLES } from '#core/suppliers/payeeAudience.ts';
import {
  isMerchantAuthentication,
  isProviderLinkAction,
  isUnderReview,
  type PayeeReminder,
  readDismissedReminders,
  reminderDismissalKey,
  saveDismissedReminders,
} from '#core/suppliers/payeeReminders.ts';
import { isNativePlatform } from '#platform/nativeBridge.ts';
import { deviceStorage } from '#platform/storage.ts';
import { isIosWebHost } from '#platform/surface.ts';
import { loadNaturalPayoutProfile } from '#records/payee/payoutProfile.ts';
import { buildPayeeReminders, type PayeeStatusSnapshot } from './buildPayeeReminders.ts';
import { useMerchantSync } from './useMerchantSync.ts';

export interface PayeeVisit {
  userId: string;
  roles: readonly string[];
  pathname: string;
  /** A workbench, where one's own payee data can't be put off. */
  isPayeePath: boolean;
}

/** There the tasks are being done. */
const COMPLETION_PAGES = ['/apply/supplier', '/account/settlement'];

const STORAGE = { getItem: deviceStorage.read, setItem: deviceStorage.write };

/** The app shell and the store's review host offer the provider's pages as ordinary tasks. */
const canOpenProviderPages = () => !isNativePlatform() && !isIosWebHost();

/**
 * One failed read fails all three, so a half-read snapshot never reaches the reminders.
 */
async function loadOwnRecords(): Promise<PayeeStatusSnapshot> {
  const [recipient, natural, applications] = await Promise.all([
    loadRecipientRequirement(),
    loadNaturalPayoutProfile(),
    loadOwnApplications(),
  ]);
  return { recipient, natural, applications };
}

export function usePayeePrompt({ userId, roles, pathname, isPayeePath }: PayeeVisit) {
  const navigate = useNavigate();
  // Compared in lower case, because the supplier form's route is written /Apply/supplier.
  const isOnCompletionPage = COMPLETION_PAGES.includes(pathname.toLowerCase());
  const isMerchant = roles.some((role) => MERCHANT_PAYEE_ROLES.includes(role));
  const sync = useMerchantSync(isMerchant, pathname, isOnCompletionPage);
  const read = useServerData([pathname, roles.join()], loadOwnRecords, { failure: '结算资料状态读取失败' });
  // The last answer stands while the next page asks again, and when that fails, unless it may have been met meanwhile.
  const [records, setRecords] = useState<PayeeStatusSnapshot>();
  const latest = isOnCompletionPage ? undefined : (read.data ?? records);
  // Set during render, so React renders again at once with the new value. The comparison is what
  // ends this: without it each render would cause another.
  if (latest !== records) setRecords(latest);
  const [dismissedKeys, setDismissedKeys] = useState(() => readDismissedReminders(STORAGE, userId));
  const [openedKeys, setOpenedKeys] = useState<string[]>([]);

  const isSupplierPath = isSupplierWebPath(pathname);
  const isDismissed = (reminder: PayeeReminder) => dismissedKeys.includes(reminderDismissalKey(reminder));
  const isOnOwnPath = ({ category }: PayeeReminder) => (category === 'SUPPLIER' ? isSupplierPath : isPayeePath);

  const reminders = buildPayeeReminders(roles, { ...records, paymentMerchantProfiles: sync.entities });
  const urgent = canOpenProviderPages() ? reminders.filter(isProviderLinkAction) : [];
  // Where the provider's pages can't be opened, urgent is empty and its reminders fall through to
  // the tasks.
  const others = reminders.filter(({ actionKey }) => !urgent.some((own) => own.actionKey === actionKey));
  const tasks = others.filter(
    (reminder) => !isUnderReview(reminder) && (isOnOwnPath(reminder) || !isDismissed(reminder)),
  );

  function dismiss(dismissed: readonly PayeeReminder[], { isStored = true } = {}) {
    const stored = isStored ? saveDismissedReminders(STORAGE, userId, dismissed) : [];
    // Kept in state even when not stored, so the dismissal counts at once but is gone after a
    // remount. Repeated keys do no harm, as they are just looked up.
    setDismissedKeys((before) => [...before, ...dismissed.map(reminderDismissalKey), ...stored]);
  }

  // Opening or navigating also puts the reminder off. A url goes to a new tab and leaves this page
  // mounted, which keeps openedKeys; without one the route is followed here.
  function act(reminder: PayeeReminder, options?: { isStored: boolean }) {
    dismiss([reminder], options);
    if (reminder.url) {
      if (isProviderLinkAction(reminder)) setOpenedKeys((before) => [...before, reminder.actionKey]);
      window.open(reminder.url, '_blank', 'noopener,noreferrer');
    } else navigate(reminder.route);
  }

  // The banner is for links already put off, except channel authentications, which stay away once
  // dismissed. A single task belonging to the current path takes away the choice to put off the
  // whole set.
  return {
    openUrgent: urgent.filter((reminder) => !isDismissed(reminder)),
    banner: urgent.find((reminder) => !isMerchantAuthentication(reminder.actionKey) && isDismissed(reminder)),
    tasks: isOnCompletionPage ? [] : tasks,
    mayPutOffTasks: !tasks.some(isOnOwnPath),
    underReview: isOnCompletionPage ? undefined : others.find((own) => isUnderReview(own) && !isDismissed(own)),
    error: read.message,
    isErrorPressing: read.message !== '' && (isPayeePath || isSupplierPath) && !isOnCompletionPage,
    readAgain: read.reload,
    openedKeys,
    sync,
    act,
    putOff: (reminder: PayeeReminder) => dismiss([reminder]),
    putOffUrgent: () => dismiss(urgent),
    putOffTasks: () => dismiss(tasks),
  };
}

export type PayeePrompt = ReturnType<typeof usePayeePrompt>;
