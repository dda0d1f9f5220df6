/*
 * Shows a supplier's work order: the business and its contacts, the merchant data for the payment
 * provider, and the submitted documents by category. Much of it comes from one place, the scope of
 * the declaration entry, which holds the business details and, nested within, the merchant
 * application. The remaining entries bring documents, and each becomes a slot in the block of its
 * category. Links are passed on as React elements, which the field list renders as they are.
 */
import {
  DECLARATION,
  normalizeQualificationEntry,
  type QualificationEntry,
} from '#applications/supplier/qualifications/qualificationEntry.ts';
import {
  qualificationCategoryLabel,
  qualificationTypeLabel,
} from '#applications/supplier/qualifications/requirements.ts';
import { qualificationKind } from '#catalogue/published/governance/qualificationSets.ts';
import { listOf, recordOf, type ServerRecord, textListOf, textOf } from '#core/serverValues.ts';
import { businessScopeLabel } from '#core/suppliers/businessScopes.ts';
import { joinTexts } from '#core/texts.ts';
import { DocumentLinks } from '#hq/admin/qualifications/ProtectedArtifactLink.tsx';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ApplicationFields, DetailBlock } from './DetailBlock.tsx';
import type { DetailField } from './layouts.ts';

/**
 * Keyed by what qualificationKind returns; a new kind there needs a label here.
 */
const MATERIAL_SLOT_KIND_LABELS = {
  REQUIRED: '必填',
  ALTERNATIVE: '任选一项',
  CONDITIONAL: '条件适用',
  OPTIONAL: '选填',
};

const linksTo = (urls: unknown) => <DocumentLinks documentUrls={textListOf(urls)} />;

const contactsOf = (declared: ServerRecord) =>
  joinTexts(
    [declared.responsibleContactName, declared.responsibleContactMobile, declared.responsibleContactEmail],
    ' · ',
  );

/**
 * Uploaded documents win over the status. Without them, PENDING_SUPPLEMENT says that the proof
 * will follow, and any other status, a missing one too, says that none is needed.
 */
function authorizationOf({ authorizationDocumentUrls, authorizationStatus }: ServerRecord) {
  if (listOf(authorizationDocumentUrls).length > 0) return linksTo(authorizationDocumentUrls);
  return authorizationStatus === 'PENDING_SUPPLEMENT'
    ? '待后补。本次不阻断平台审核；易宝如要求授权材料，须沿原申请补齐。法人仍须本人完成易宝官方真实性核验和电子签约。'
    : '申请人为法定代表人／个体经营者时不需要。';
}

/**
 * Read from the declaration, not from the top level of the materials.
 */
const businessFields = (declared: ServerRecord): DetailField[] => [
  ['法定代表人／个体经营者', declared.legalRepresentativeName],
  ['营业执照登记地址', declared.registeredAddress],
  ['实际经营地址', declared.actualOperatingAddress],
  ['经营联系人', contactsOf(declared)],
  ['消费者服务联系方式', declared.customerServiceContact],
  ['经办授权证明', authorizationOf(declared), 'full'],
];

/** Identity and bank numbers only in their masked forms. */
function merchantFields(merchant: ServerRecord): DetailField[] {
  // Province, city and district, from the widest to the narrowest.
  const areaCodes = [merchant.businessProvinceCode, merchant.businessCityCode, merchant.businessDistrictCode];
  // The bank card row appears just when there is a photo, while both sides of the identity card
  // keep their rows even without files.
  return [
    ['易宝主体类型', merchant.signType],
    ['法人／经营者身份证号', merchant.legalLicenceNoMasked],
    ['法人／经营者手机号', merchant.legalMobileMasked],
    ['经营地区编码', joinTexts(areaCodes, ' / ')],
    ['结算账户类型', merchant.bankAccountType],
    ['结算银行账号', merchant.bankCardNoMasked],
    ['开户总行编码／联行号', joinTexts([merchant.bankCode, merchant.cnapsCode], ' / ')],
    ['最终受益人数', merchant.uboCount],
    ['法人身份证人像面', linksTo(merchant.legalLicenceFrontUrls)],
    ['法人身份证国徽面', linksTo(merchant.legalLicenceBackUrls)],
    ...(listOf(merchant.bankCardUrls).length > 0 ? [['结算银行卡照片', linksTo(merchant.bankCardUrls)] as const] : []),
  ];
}

/**
 * Sums up the declaration in three lines, since that entry is shown as statements instead of
 * document links.
 */
function declarationLines(declared: ServerRecord): string[] {
  // Makes a blank visible inside a longer sentence, where the field list's own placeholder cannot
  // help.
  const said = (value: unknown) => textOf(value) || '未填写';
  // Brings its own leading separator, so the line closes cleanly when there is no emergency
  // contact.
  const emergency = declared.emergencyContact ? `；应急联系人：${textOf(declared.emergencyContact)}` : '';
  // Counts the materials that were judged at all, whatever the answer; with one true and one false
  // this gives 2.
  const judged = Object.keys(recordOf(declared.applicableMaterials)).length;
  // Counts just the commitments that were given; with one true and one false this gives 1.
  const promised = Object.values(recordOf(declared.ongoingCommitments)).filter(Boolean).length;
  return [
    `实际经营地址：${said(declared.actualOperatingAddress)}`,
    `经营联系人：${said(contactsOf(declared))}；消费者服务联系方式：${said(declared.customerServiceContact)}${emergency}`,
    `适用性判断 ${judged} 项；持续经营承诺 ${promised} 项；真实性确认：${declared.informationConfirmed ? '已确认' : '未确认'}`,
  ];
}

/**
 * One entry with its kind, its name and either the declaration's lines or its document links.
 */
function MaterialSlot({ entry, scopes }: { entry: QualificationEntry; scopes: string[] }) {
  // An entry may lack a scope, and declarationLines needs a record to read from.
  const { categoryCode, qualificationType, documentUrls, scope = {} } = entry;
  // The category and the type together decide whether the document is required, so neither is
  // enough alone.
  const kind = qualificationKind(categoryCode, qualificationType);
  return (
    <div className="detail-slot">
      <TonePill label={MATERIAL_SLOT_KIND_LABELS[kind]} tone={kind === 'REQUIRED' ? 'gold' : 'neutral'} />
      {qualificationTypeLabel(categoryCode, qualificationType, scopes)}
      {qualificationType === DECLARATION
        ? declarationLines(scope).map((line) => (
            <p key={line} className="hq-muted">
              {line}
            </p>
          ))
        : linksTo(documentUrls)}
    </div>
  );
}

/** A supplier's work order: the business, what the payment provider will get, and the documents by category. */
export function SupplierOnboardingMaterials({ materials }: { materials: ServerRecord }) {
  // Normalized once, up front, because the declaration search and the grouping by category both
  // read these entries. Their order matters: categories appear in the order of their first entry,
  // and entries keep their order within a category.
  const entries = listOf(materials.onboardingQualifications).map(normalizeQualificationEntry);
  // The labels of categories and qualifications depend on the requested scopes, so these are
  // handed down to each slot.
  const scopes = textListOf(materials.requestedBusinessScopes);
  // The first declaration found speaks for the whole business. Without one the empty record leaves
  // the business fields unfilled instead of failing.
  const declared = entries.find(({ qualificationType }) => qualificationType === DECLARATION)?.scope ?? {};
  // Nested in the declaration, so a work order without a declaration also shows no merchant data
  // and the note that the encrypted payload is missing.
  const merchant = recordOf(declared.yeepayMerchantApplication);
  return (
    <>
      <p className="console-inset is-gold">
        本申请已按证照位置前置提交，并同步进入“用户治理－供应商资质审核”待审区。请先逐项审核资质，再处理供应商身份；任何材料都不会自动视为通过。
      </p>
      <DetailBlock title="经营主体、经办关系与联系资料">
        <ApplicationFields fields={businessFields(declared)} />
      </DetailBlock>
      <DetailBlock title="易宝子商户进件资料（敏感值仅显示掩码）">
        <ApplicationFields fields={merchantFields(merchant)} />
        {merchant.encryptedPayload ? (
          <p className="is-sealed">敏感字段已使用 AES-256-GCM 加密保存；总部只能从已审核工单组装并提交易宝。</p>
        ) : (
          <p className="is-unsealed">当前工单缺少易宝加密进件资料，不能进入易宝提交。</p>
        )}
      </DetailBlock>
      <ApplicationFields fields={[['申请经营类目', scopes.map(businessScopeLabel).join('、'), 'full']]} />
      {[...new Set(entries.map(({ categoryCode }) => categoryCode))].map((category) => (
        <DetailBlock key={category} title={qualificationCategoryLabel(category, scopes)}>
          {entries
            .filter(({ categoryCode }) => categoryCode === category)
            .map((entry, index) => (
              <MaterialSlot key={index} entry={entry} scopes={scopes} />
            ))}
        </DetailBlock>
      ))}
    </>
  );
}
