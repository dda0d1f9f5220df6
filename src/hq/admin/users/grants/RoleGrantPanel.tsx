/*
 * Shows whether a user is verified, shortcuts to the supplier's records, and a card for each role
 * on offer. A card's main button usually runs the `openDialog` action, which gathers what is
 * needed and returns an `OpenDialog` value; the panel stores it and renders the matching dialog.
 * The star button sets such a value directly, and a card awaiting review leads to the approvals
 * section instead. The panel holds a single dialog value, so opening one replaces another.
 */
import { FileBadge, Star } from 'lucide-react';
import { useState } from 'react';
import { useNavigate } from 'react-router';
import { textOf } from '#core/serverValues.ts';
import { dotted } from '#core/texts.ts';
import { WordedError } from '#core/WordedError.ts';
import { useAdminConsole } from '#hq/admin/adminConsole.ts';
import type { PlatformTerritory } from '#hq/admin/cluster/territories.ts';
import { formatAdminDateTime } from '#hq/admin/formats.ts';
import { ArtistOnboardingDialog } from '#hq/admin/users/artist/ArtistOnboardingDialog.tsx';
import {
  type ArtistOnboardingDialogState,
  openArtistOnboarding,
  openArtistProfileEdit,
} from '#hq/admin/users/artist/artistOnboarding.ts';
import { DetailBlock } from '#hq/admin/users/detail/DetailBlock.tsx';
import type { AdminUserDetail } from '#hq/admin/users/governedUser.ts';
import { OperatingProfileDialog } from '#hq/admin/users/operating/OperatingProfileDialog.tsx';
import { openOperatingProfileEdit } from '#hq/admin/users/operating/operatingProfile.ts';
import { unlessFailed } from '#hq/admin/users/userDecision.ts';
import { useIsSectionShown } from '#hq/kit/SectionBodies.tsx';
import { ActionButton, action, useActions } from '#ui/console/actions.tsx';
import { Pills, TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton, ConsoleRow } from '#ui/console/ConsoleControls.tsx';
import { IdentityStarDialog, SeedGrantDialog } from './GrantDialogs.tsx';
import { grantCardsOf, type RoleGrantOption } from './grantCards.ts';
import './grants.css';

/**
 * The `artist` kind carries its prepared state, because that is built from the territories loaded
 * in the action. The two editing kinds carry no such state: the panel builds it from the current
 * detail when it renders. The artist profile dialog also needs `ARTIST_BASIC` among the raw roles,
 * so it vanishes if a reload removes that role.
 */
type OpenDialog =
  | { kind: 'seedGrant' | 'star'; card: RoleGrantOption }
  | { kind: 'artist'; opening: ArtistOnboardingDialogState }
  | { kind: 'artistProfile' }
  | { kind: 'operating'; applicationKind: string };

interface Opening {
  /** The user's. */
  id: string;
  detail: AdminUserDetail;
  card: RoleGrantOption;
  /**
   * Handed in by the card, because the action is defined outside any component and cannot call
   * `useAdminConsole` itself.
   */
  loadTerritoriesOnce: () => Promise<PlatformTerritory[]>;
}

/** Writes nothing. As an action it shows that it waits for the territories, and tells why a dialog stays closed. */
const openDialog = action({
  // Two values of `leadsTo` need no branch here. A card without one has `canGrant` false and so a
  // disabled button, and `reviewQueue` gets a different button. What reaches the last return is
  // therefore `operatingProfile`.
  async send({ detail, card, loadTerritoriesOnce }: Opening): Promise<OpenDialog> {
    if (card.leadsTo === 'seedGrant') {
      // `canGrant` already requires verification, so the button is normally disabled in this case;
      // the check here repeats the rule with a message of its own.
      if (!detail.user.isVerified) throw new WordedError('该用户尚未完成实名认证，暂不能开通经营身份。');
      return { kind: 'seedGrant', card };
    }
    // The seed grant has returned by now, as it needs no territories. The editing dialogs wait
    // too, although only the onboarding takes the result here, so the load has finished before any
    // of the three opens.
    const territories = await unlessFailed(loadTerritoriesOnce());
    if (card.leadsTo === 'artistOnboarding')
      return { kind: 'artist', opening: openArtistOnboarding(detail, territories) };
    if (card.leadsTo === 'artistProfile') {
      // The result is dropped on purpose, since the panel calls this again while rendering.
      // Calling it here first means that an error it throws becomes a failure of the action
      // instead of breaking the render.
      openArtistProfileEdit(detail);
      return { kind: 'artistProfile' };
    }
    return { kind: 'operating', applicationKind: card.applicationKind };
  },
  reloads: 'never',
  failure: '地域库读取失败，请稍后再试。',
});

export function RoleGrantPanel({ detail }: { detail: AdminUserDetail }) {
  const { user } = detail;
  const navigate = useNavigate();
  const { openSection } = useAdminConsole();
  const [dialog, setDialog] = useState<OpenDialog>();
  const onClose = () => setDialog(undefined);
  // The territories may arrive after the operator has gone to another section.
  const isShown = useIsSectionShown();
  // State is set during render, which React allows for a component's own state and follows with an
  // immediate new render. The check on `dialog` is what ends this: once it is undefined the
  // condition is false, whereas without it the panel would render in a loop.
  if (dialog && !isShown) onClose();

  return (
    <DetailBlock
      title="正式本人申请与种子邀请"
      isFlagged={!user.isVerified}
      badge={
        user.isVerified ? <TonePill label="实名已通过" tone="green" /> : <TonePill label="未实名不可操作" tone="red" />
      }
    >
      <p className="hq-muted">
        本人提交的正式身份申请统一在“审核队列”按原始材料处理；这里的直接开通只适用于总部主动邀请且尚未提交本人申请的种子合作方。实名认证只证明登录人是谁，不表示任何经营身份可直接认定。
      </p>
      {user.supplierProfile && (
        <ConsoleRow>
          <ConsoleButton
            icon={FileBadge}
            onClick={() => openSection('supplier-qualifications', textOf(user.supplierProfile?.id))}
          >
            打开供应商准入资料与资质
          </ConsoleButton>
          {user.rawRoles.includes('SUPPLIER') && !user.terminatedRoles.includes('SUPPLIER') && (
            <ConsoleButton onClick={() => navigate('/web/platform/commerce')}>进入平台易宝入网与交易门槛</ConsoleButton>
          )}
        </ConsoleRow>
      )}
      <div className="user-grants">
        {grantCardsOf(detail).map((card) => (
          <RoleGrantCard key={card.applicationKind} detail={detail} card={card} onOpen={setDialog} />
        ))}
      </div>
      {dialog?.kind === 'seedGrant' && <SeedGrantDialog user={user} card={dialog.card} onClose={onClose} />}
      {dialog?.kind === 'star' && <IdentityStarDialog user={user} card={dialog.card} onClose={onClose} />}
      {dialog?.kind === 'artist' && <ArtistOnboardingDialog opening={dialog.opening} onClose={onClose} />}
      {dialog?.kind === 'artistProfile' && user.rawRoles.includes('ARTIST_BASIC') && (
        <ArtistOnboardingDialog opening={openArtistProfileEdit(detail)} onClose={onClose} />
      )}
      {dialog?.kind === 'operating' && (
        <OperatingProfileDialog opening={openOperatingProfileEdit(detail, dialog.applicationKind)} onClose={onClose} />
      )}
    </DetailBlock>
  );
}

interface RoleGrantCardProps {
  detail: AdminUserDetail;
  card: RoleGrantOption;
  /**
   * Receives both the result of `openDialog` and the star dialog's value, which needs no loading
   * and so bypasses the action.
   */
  onOpen: (dialog: OpenDialog) => void;
}

function RoleGrantCard({ detail, card, onOpen }: RoleGrantCardProps) {
  const { id } = detail.user;
  const { openSection, loadTerritoriesOnce } = useAdminConsole();
  // Used for the star button, a plain button that has to look up the lock itself. The main
  // button's action is given the same user id in `on`.
  const isLocked = useActions().busyKeys.has(id);
  // An empty date is replaced by a fixed label and never reaches the formatter. The line appears
  // only for a role that the user holds.
  const grantedAt = card.grantedAt ? formatAdminDateTime(card.grantedAt) : '历史时间未记录';
  // Shared by both variants of the main button, so they look alike and are disabled under the same
  // condition. `as const` keeps the tone a literal instead of a general string.
  const mainButton = { tone: 'green', disabled: !card.canGrant, children: card.actionLabel } as const;
  return (
    <article aria-label={card.label}>
      <header>
        <strong>{card.label}</strong>
        <Pills>
          {card.isIdentityStarred && <TonePill label="★ S级" tone="gold" />}
          <TonePill label={card.statusLabel} tone={card.statusTone} />
        </Pills>
      </header>
      <p>{card.note}</p>
      {card.hasRawRole && (
        <div className="user-grant-source">
          <p>来源：{card.grantSourceLabel}</p>
          <p>认定：{dotted(grantedAt, card.grantOperatorLabel)}</p>
        </div>
      )}
      <p className={card.canGrant ? 'is-open' : undefined}>{card.disabledHint}</p>
      <footer>
        {card.leadsTo === 'reviewQueue' ? (
          <ConsoleButton {...mainButton} onClick={() => openSection('approvals')} />
        ) : (
          <ActionButton
            {...mainButton}
            action={openDialog}
            on={{ id, detail, card, loadTerritoriesOnce }}
            onDone={onOpen}
          />
        )}
        {card.canManageIdentityStar && (
          <ConsoleButton tone="gold" disabled={isLocked} onClick={() => onOpen({ kind: 'star', card })}>
            <Star size={16} fill={card.isIdentityStarred ? 'currentColor' : 'none'} aria-hidden />
            {card.isIdentityStarred ? '取消 S 级' : '设为 S 级'}
          </ConsoleButton>
        )}
      </footer>
    </article>
  );
}
