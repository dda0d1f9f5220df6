import { agreementTemplateVersion } from '#core/agreements/agreementCodes.ts';
import { useServerData } from '#core/data/useServerData.ts';
import {
  type AgreementChecks,
  type AgreementTicks,
  buildAgreementReadAcks,
  currentChecks,
  loadAgreementItems,
} from './agreementItems.ts';

interface TickedForm {
  values: AgreementTicks;
  change: (change: (ticks: AgreementTicks) => AgreementTicks) => void;
}

interface AgreementOptions {
  enabled?: boolean;
  applicationContext?: string;
  /** Codes whose current version is signed already: they count as ticked, and stay so. */
  lockedChecks?: AgreementChecks;
  /** The application goes out also when there is no agreement to show. */
  mayBeNone?: boolean;
}

export type AgreementConfirmation = ReturnType<typeof useAgreementConfirmation>;

/** The path by which findings lead to an agreement's tick box, or without a code to the panel. */
export const agreementField = (code?: string) => (code ? `agreementChecks.${code}` : 'agreementChecks');

/** The agreements that a form asks for, with its ticks as they count for the current versions. */
export function useAgreementConfirmation(
  codes: readonly string[],
  form: TickedForm,
  { enabled = true, applicationContext, lockedChecks = {}, mayBeNone = false }: AgreementOptions = {},
) {
  const read = useServerData([codes.join()], () => loadAgreementItems(codes, { applicationContext }), {
    enabled,
    failure: '平台暂未返回当前协议版本',
  });
  // While the list for other codes loads, those that they share stay in place.
  const shown = read.status === 'loading' ? read.previous : read.data;
  const items = (shown ?? []).filter(({ agreementCode }) => codes.includes(agreementCode));
  const checks = { ...currentChecks(items, form.values), ...lockedChecks };

  function toggle(code: string, isTicked: boolean) {
    const version = agreementTemplateVersion(items.find(({ agreementCode }) => agreementCode === code)?.preview);
    form.change(({ agreementChecks, agreementVersions }) => ({
      agreementChecks: { ...agreementChecks, [code]: isTicked },
      agreementVersions: { ...agreementVersions, [code]: version },
    }));
  }

  return {
    items,
    checks,
    lockedChecks,
    toggle,
    isLoading: enabled && read.status === 'loading',
    failure: read.message,
    reload: read.reload,
    /** What the application sends; null while anything is being read or unticked. */
    acks: read.status !== 'loading' && (mayBeNone || items.length > 0) ? buildAgreementReadAcks(items, checks) : null,
    /** Where the first thing stands that keeps `acks` null. */
    openField: agreementField(items.find(({ agreementCode }) => !checks[agreementCode])?.agreementCode),
  };
}
