/*
 * Lays out the merchant profiles as cards and, folded away below them, the entities for which one
 * can still be prepared. Cards take their facts, note and buttons from merchantProgress.ts, while
 * the entity rows offer the single step of preparing a package.
 */
import { ExternalLink } from 'lucide-react';
import { Fold } from '#hq/commerce/trade/Fold.tsx';
import { TradeRow, TradeRows } from '#hq/commerce/trade/TradeRow.tsx';
import { ActionButton } from '#ui/console/actions.tsx';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleCard, ConsoleFacts, ConsoleGrid } from '#ui/console/ConsoleCard.tsx';
import { prepareApprovedSupplierMerchantProfile } from './merchantActions.ts';
import type { MerchantOnboarding, MerchantOnboardingProfile } from './merchantOnboarding.ts';
import { nextSteps, progressFacts, progressNote } from './merchantProgress.ts';

/**
 * An entity's id is passed both as id and as operatingEntityId, because the action takes its key
 * from the first and its request body from the second. Where an id is empty, the index serves as
 * the React key, so that such rows don't collide.
 */
export function MerchantOnboardingPanel({ data, intro }: { data: MerchantOnboarding; intro: string }) {
  // The number in the fold's title counts this filtered list, not all that the server sent.
  const entities = data.eligibleEntities.filter(({ hasYeepayProfile }) => !hasYeepayProfile);
  return (
    <div className="trade-merchants">
      <ConsoleGrid minWidth={440} emptyText="当前还没有已提交的易宝供应商进件。">
        {data.profiles.map((profile, index) => (
          <MerchantCard key={profile.id || index} profile={profile} />
        ))}
      </ConsoleGrid>
      <Fold title={`其他待建档经营主体（${entities.length}）`}>
        <p className="hq-muted">{intro || '只在需要为其他供应商新建易宝档案时展开。'}</p>
        <TradeRows>
          {entities.map(({ id, legalName, entityType }, index) => (
            <TradeRow key={id || index} title={`${legalName || '--'} · ${entityType || '--'}`}>
              <ActionButton
                action={prepareApprovedSupplierMerchantProfile}
                on={{ id, operatingEntityId: id, legalName }}
                tone="gold"
              >
                生成待提交包
              </ActionButton>
            </TradeRow>
          ))}
        </TradeRows>
      </Fold>
    </div>
  );
}

/**
 * The link to the provider sits inside the note, so it appears only if progressNote returns a
 * text. A failureReason turns that note from gold into a fault.
 */
function MerchantCard({ profile }: { profile: MerchantOnboardingProfile }) {
  const { ready, failureReason, requiredAction } = profile;
  const tone = ready ? 'green' : 'gold';
  const note = progressNote(profile);
  // The label doubles as the React key, so the steps of one profile need different labels. Each
  // acts on the whole profile.
  const buttons = nextSteps(profile).map(({ label, action, look }) => (
    <ActionButton key={label} action={action} on={profile} {...look}>
      {label}
    </ActionButton>
  ));
  // With no buttons the card gets false for its actions; an empty array would be truthy and could
  // pass for content.
  return (
    <ConsoleCard
      title={profile.legalName || '供应商主体'}
      subtitle={`易宝商户号：${profile.externalMerchantIdMasked || '等待易宝返回'}`}
      badge={<TonePill label={ready ? '易宝子商户已开通' : '易宝处理中，尚未放行'} tone={tone} />}
      tone={tone}
      actions={buttons.length > 0 && buttons}
    >
      <ConsoleFacts facts={progressFacts(profile)} inColumns />
      {note && (
        <div className={`console-inset ${failureReason ? 'trade-fault' : 'is-gold'}`}>
          <p>{note}</p>
          {requiredAction?.url && (
            <a href={requiredAction.url} target="_blank" rel="noreferrer">
              打开易宝官方办理入口
              <ExternalLink size={14} aria-hidden />
            </a>
          )}
        </div>
      )}
    </ConsoleCard>
  );
}
