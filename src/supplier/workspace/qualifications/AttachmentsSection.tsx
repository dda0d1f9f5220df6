/*
 * Shows which agreements the supplier has to sign: one for the chosen category and one for
 * settlement. Both cards get the same source of requirements and differ in the agreement code by
 * which each finds its own. A card turns what it finds into a pill, and into a link to the signing
 * page while a signature is due.
 */
import { Link } from 'react-router';
import { categoryLabel } from '#catalogue/published/product/categoryLabel.ts';
import { unreadText } from '#supplier/workspace/unreadText.ts';
import type { WorkspaceSources } from '#supplier/workspace/useSupplierWorkspace.ts';
import { ConsoleSection, TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleCard } from '#ui/console/ConsoleCard.tsx';
import {
  agreementRequirementState,
  CATEGORY_AGREEMENT_CODES,
  currentRequirement,
  SETTLEMENT_AGREEMENT_CODE,
} from './operatingAttachments.ts';

type Requirements = WorkspaceSources['agreementRequirements'];

export function AttachmentsSection({
  categoryCode,
  requirements,
}: {
  categoryCode: string;
  requirements: Requirements;
}) {
  const category = categoryLabel(categoryCode);
  return (
    <ConsoleSection
      title="供应商整体资质与账户"
      subtitle="资质证明主体能否经营；协议确认双方如何合作。协议按供应商主体、经营类目或结算主体签署一次，不按产品重复生成。"
    >
      <div className="workspace-stack">
        <div className="workspace-columns">
          <AgreementRequirementCard
            title={`${category} · 经营与履约附件`}
            scope={`当前供应商主体在“${category}”类目下的全部产品。当前版本签署一次后，不因产品新增、修改日期、库存或内容而重复签署。`}
            timing="该经营类目已开通；请确认当前正式版本。签署一次后覆盖该类目全部产品，资质仍由平台独立核验。"
            code={CATEGORY_AGREEMENT_CODES[categoryCode]}
            whenNone="尚未触发"
            requirements={requirements}
          />
          <AgreementRequirementCard
            title="分润、结算与税务处理附件"
            scope="实际收款／结算主体的全部适用新订单，不绑定某一个产品。"
            timing="平台代收已经启用；请确认当前正式版本。签署一次后覆盖该结算主体的全部适用新订单。"
            code={SETTLEMENT_AGREEMENT_CODE}
            whenNone="尚未进入平台结算准入"
            requirements={requirements}
          />
        </div>
        <p className="workspace-note">
          需要重新确认的情形仅包括：经营主体变化、新增经营类目、协议实质版本升级，或者实际收款主体／结算方式／税务处理发生变化。
        </p>
      </div>
    </ConsoleSection>
  );
}

/**
 * The code is undefined for a category without an entry in CATEGORY_AGREEMENT_CODES; the card is
 * drawn all the same.
 */
interface AgreementRequirementCardProps {
  title: string;
  scope: string;
  timing: string;
  code: string | undefined;
  /** Its state while no signature has been asked for. */
  whenNone: string;
  requirements: Requirements;
}

function AgreementRequirementCard({
  title,
  scope,
  timing,
  code,
  whenNone,
  requirements,
}: AgreementRequirementCardProps) {
  // Data that has not arrived counts as an empty list, so the lookup runs on every render. That
  // alone would look like "nothing asked for", which is why isRead is worked out separately below.
  const requirement = currentRequirement(requirements.data ?? [], code);
  // A source that is ready but carries a message does not count as read. The card then passes on
  // the unread text instead of whenNone, so that a failed read is not shown as "no signature
  // needed". The link needs a requirement that was found and is not signed; its id is encoded
  // because it goes into a query string.
  const isRead = requirements.status === 'ready' && !requirements.message;
  const { label, tone, signed } = agreementRequirementState(requirement, isRead ? whenNone : unreadText(requirements));
  return (
    <ConsoleCard
      title={title}
      badge={<TonePill label={label} tone={tone} />}
      actions={
        requirement &&
        !signed && (
          <Link
            className="console-button is-solid"
            data-tone="gold"
            to={`/guest/agreements?scope=supplier-operation&focusRequirement=${encodeURIComponent(requirement.id)}`}
          >
            查看并签署
          </Link>
        )
      }
    >
      <p className="workspace-note">{`覆盖范围：${scope}`}</p>
      <p className="workspace-note">{`处理时间：${timing}`}</p>
    </ConsoleCard>
  );
}
