/*
 * Shows, for each operating entity, how far its admission as a merchant has come and what is still
 * to be done. MerchantAdmission chooses between a note for unread data, a notice for an empty list
 * and one card per entity. The card picks a single provider profile, puts its state into words
 * through progressText, and passes its first required action to ActionLink, which decides where
 * the button leads. Nothing is loaded or stored here.
 */
import { Link } from 'react-router';
import type {
  MerchantProfile,
  MerchantRequiredAction,
  PaymentMerchantProfile,
} from '#applications/merchant/merchantProfiles.ts';
import { type ServerRecord, textOf } from '#core/serverValues.ts';
import { UnreadNote } from '#supplier/console/CardSection.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';
import { ConsoleSectionHeader } from '#ui/console/ConsolePanels.tsx';
import { AUTHENTICITY_VERIFYING_NOTICE, SUB_MERCHANT_OPEN_NOTICE } from '#ui/console/subMerchantStatus.ts';
import { formatDateTime } from '#ui/dateTime.ts';

/**
 * Where an action leads while it is under review, or when it brings neither a URL nor a route.
 */
const APPLICATION_PATH = '/Apply/supplier';

interface MerchantAdmissionProps {
  /** Missing where they could not be read. */
  merchants: readonly PaymentMerchantProfile[] | undefined;
  /** Headquarters' own texts, where it has published any. */
  wording: ServerRecord | undefined;
}

/** How far the payment provider has admitted each of the supplier's operating entities. */
export function MerchantAdmission({ merchants, wording }: MerchantAdmissionProps) {
  // Unread and empty are kept apart: undefined says the profiles couldn't be read, while an empty
  // list says there are none yet. Published wording replaces the built-in sentences only where it
  // has text.
  return (
    <>
      <ConsoleSectionHeader
        title="支付机构商户准入"
        subtitle={
          textOf(wording?.dashboardAdmissionIntro) ||
          '经营主体须完成支付机构准入并取得正式可交易状态，方可接收真实订单结算。'
        }
      />
      {!merchants && <UnreadNote />}
      {merchants?.length === 0 && (
        <ConsoleNotice>
          {textOf(wording?.dashboardNoProfile) || '当前账号尚未形成支付机构入网档案，请先完成页面列出的前置审核。'}
        </ConsoleNotice>
      )}
      {merchants?.map((merchant) => (
        <PaymentMerchantProfileCard key={merchant.operatingEntityId} merchant={merchant} />
      ))}
    </>
  );
}

/**
 * The first match wins, so the order counts: a profile that awaits its verification link says so
 * even when its application is at BUSINESS_OPENING. A failure reason shows only when none of the
 * three states applies, and a missing profile ends at the last sentence.
 */
function progressText(profile: MerchantProfile | undefined): string {
  if (profile?.ready) return SUB_MERCHANT_OPEN_NOTICE;
  if (profile?.isAwaitingVerificationLink) return AUTHENTICITY_VERIFYING_NOTICE;
  if (profile?.providerApplicationStatus === 'BUSINESS_OPENING') return '电子签约已完成，平台正在自动查询最终开通结果';
  return profile?.failureReason || '暂不可接收真实结算';
}

function PaymentMerchantProfileCard({ merchant }: { merchant: PaymentMerchantProfile }) {
  const { legalName, verificationStatus, controlVerificationStatus, profiles } = merchant;
  // A ready profile is preferred wherever it stands in the list, so an entity admitted by one
  // provider isn't shown as pending because of another. With none ready the first is taken; with
  // an empty list there is no profile, and the card says that the check hasn't begun.
  const profile = profiles.find(({ ready }) => ready) ?? profiles[0];
  // Only the first required action is shown, though the profile may hold more. It also gives the
  // card its gold tint.
  const required = profile?.requiredActions[0];
  return (
    <article className={`console-inset desk-merchant ${required ? 'is-gold' : ''}`}>
      <div>
        <strong>{legalName}</strong>
        <p>{`主体核验：${verificationStatus} · 控制关系：${controlVerificationStatus}`}</p>
      </div>
      <div>
        <strong>{profile ? `${profile.provider} · ${profile.statusLabel}` : '尚未发起支付机构预检'}</strong>
        <p>{progressText(profile)}</p>
      </div>
      {required && (
        <section>
          <strong>{required.title}</strong>
          <p>{required.detail}</p>
          <p>
            {required.deadlineAt
              ? `易宝返回截止时间：${formatDateTime(required.deadlineAt)}`
              : '易宝本次未返回明确截止时间，请尽快完成，并以易宝官方页面为准。'}
          </p>
          {required.items.length > 0 && (
            <ul>
              {required.items.map((item) => (
                <li key={item}>{item}</li>
              ))}
            </ul>
          )}
          <ActionLink required={required} />
        </section>
      )}
    </article>
  );
}

function ActionLink({ required }: { required: MerchantRequiredAction }) {
  // Shared by the router's links and the plain anchor, so that all three look like the same
  // button.
  const look = { className: 'console-button is-solid', 'data-tone': 'gold' };
  const label = required.actionLabel || '现在处理';
  // Tested before the URL: while the platform is reviewing, the button leads to the application
  // even if the action has an address of its own.
  if (required.pendingPlatformReview) {
    return (
      <Link {...look} to={APPLICATION_PATH}>
        查看审核状态
      </Link>
    );
  }
  // An address opens in a new tab, which keeps the console open beside it; a route stays within
  // the app.
  return required.url ? (
    <a {...look} href={required.url} target="_blank" rel="noreferrer">
      {label}
    </a>
  ) : (
    <Link {...look} to={required.route ?? APPLICATION_PATH}>
      {label}
    </Link>
  );
}
