/*
 * Collects what the payment provider needs to register a sub-merchant: licence validity,
 * representative, business address, settlement account and beneficial owners. The blocks share one
 * intake, reading the merchant part with merchantOf and writing through patches handed to
 * `editing.onChange`. Flags and the account type in the merchant data decide which blocks and
 * uploads appear. Pictures of the representative's identity card are also read for facts, which
 * are then filled into the intake.
 */
import type { ReactNode } from 'react';
import { ApplicationSection } from '#applications/frame/ApplicationPage.tsx';
import type { TerritoryValues } from '#applications/frame/territory.ts';
import { BusinessAddressPicker } from '#applications/supplier/address/BusinessAddressPicker.tsx';
import {
  merchantOf,
  ownerAt,
  patchMerchantApplication,
  patchOwner,
} from '#applications/supplier/qualifications/intake.ts';
import {
  type BeneficialOwner,
  isPublicAccount,
  LONG_TERM,
  type MerchantApplication,
} from '#applications/supplier/qualifications/merchantApplication.ts';
import { ownerField, ownerTitle } from '#applications/supplier/qualifications/merchantChecks.ts';
import { applyIdentityBackFacts, applyIdentityFrontFacts } from '#applications/supplier/recognition/licencePrefill.ts';
import { parseIdentityCardBack, parseIdentityCardFront } from '#applications/supplier/recognition/licenceText.ts';
import { RecognitionLine } from '#applications/supplier/recognition/RecognitionLine.tsx';
import type { PickedPage, Recognition } from '#applications/supplier/recognition/useRecognition.ts';
import { DateField } from '#ui/form/DateField.tsx';
import { type Field, FieldTable } from '#ui/form/FieldTable.tsx';
import { CheckField, FieldGrid } from '#ui/form/fields.tsx';
import { errorAt } from '#ui/form/findings.ts';
import { type IntakeEditing, slotAt } from './intakeEditing.ts';
import {
  ACCOUNT_FIELDS,
  DATE,
  isDebitCard,
  OWNER_FIELDS,
  REPRESENTATIVE_AS_OWNER_FIELDS,
  representativeFields,
} from './merchantFields.ts';
import { QualificationUploadSlot } from './QualificationUploadSlot.tsx';

const INTRO =
  '这些字段来自易宝“特约商户入网（企业／个体）”接口。由Quenlo加密保存并代为提交；易宝审核后，法定代表人或授权经办人仍须本人打开易宝官方链接完成真实性核验和电子签约。Quenlo不会索取短信验证码、网银 UKey 或支付密码。';

interface BlockProps {
  editing: IntakeEditing;
}

/**
 * Takes the editing first and the fields later, so the result can be passed on as a change
 * handler, as the address picker does. The patch is made on the intake that the updater receives.
 */
const patchOf = (editing: IntakeEditing) => (fields: Partial<MerchantApplication>) =>
  editing.onChange((intake) => patchMerchantApplication(intake, fields));

/**
 * The type admits merchant fields whose names end in `Urls`. That one name is the path for
 * findings as well as the place where pages are read and written, so the three can't drift apart.
 */
const merchantSlot = (editing: IntakeEditing, name: keyof MerchantApplication & `${string}Urls`) =>
  slotAt(
    editing,
    name,
    (intake) => merchantOf(intake)[name],
    (intake, pages) => patchMerchantApplication(intake, { [name]: pages }),
  );

interface MerchantSectionProps extends BlockProps {
  recognition: Recognition;
  /**
   * Without it the address picker gets no hints and fills in nothing by itself.
   */
  territory?: TerritoryValues;
}

/** What the payment provider asks of a sub-merchant. */
export function MerchantSection({ editing, recognition, territory }: MerchantSectionProps) {
  // The whole merchant record goes to the address picker as its value; the picker reads and
  // patches just the three area codes.
  const merchant = merchantOf(editing.value);
  // The registered address is the hint for the area codes, and the actual one steps in while the
  // registered one is empty. With '' and '南京市', the picker follows '南京市'.
  const { registeredAddress, actualOperatingAddress } = editing.value.commonGovernance;
  // The account block asks for a photo when the account is a debit card. Proof of a public account
  // needs two things: the account is public and the merchant data demands the proof.
  return (
    <ApplicationSection className="merchant-section" title="易宝子商户入网资料" hint={INTRO}>
      {merchant.nationalDeploymentMode && <LicenceValidity editing={editing} />}
      <Representative editing={editing} recognition={recognition} />
      <Block title="2. 经营地址">
        <BusinessAddressPicker
          value={merchant}
          onChange={patchOf(editing)}
          hints={territory && { ...territory, addressText: registeredAddress || actualOperatingAddress }}
          findings={editing.findings}
          disabled={editing.disabled}
        />
      </Block>
      <Block
        title="3. 结算银行账户"
        note="这是供应商子商户接收订单货款的结算账户，与Quenlo／主理人的自然人收款登记是两条不同业务路径。"
      >
        <MerchantFields editing={editing} fields={ACCOUNT_FIELDS} />
        {isDebitCard(merchant) && (
          <QualificationUploadSlot {...merchantSlot(editing, 'bankCardUrls')} label="银行卡照片" />
        )}
        {isPublicAccount(merchant) && merchant.requirePublicSettlementAccountProof && (
          <QualificationUploadSlot
            {...merchantSlot(editing, 'openingAccountLicenceUrls')}
            label="对公开户或账户证明"
            help="条件必填：上传开户许可证、基本存款账户信息，或能核验户名与账号的银行证明；不要上传网银密码、UKey 或验证码。"
          />
        )}
      </Block>
      {merchant.uboRequired && <BeneficialOwners editing={editing} />}
    </ApplicationSection>
  );
}

function Block({ title, note, children }: { title: string; note?: string; children: ReactNode }) {
  return (
    <fieldset className="merchant-block">
      <legend>{title}</legend>
      {note && <p className="application-note">{note}</p>}
      {children}
    </fieldset>
  );
}

/**
 * The table hands over a function that changes a whole record and the name of the field concerned.
 * Just that field is taken from the result, so the patch leaves the other merchant fields out.
 */
function MerchantFields({ editing, fields }: BlockProps & { fields: readonly Field<MerchantApplication>[] }) {
  return (
    <FieldTable
      fields={fields}
      values={merchantOf(editing.value)}
      findings={editing.findings}
      disabled={editing.disabled}
      onChange={(change, name) => patchOf(editing)({ [name]: change(merchantOf(editing.value))[name] })}
    />
  );
}

/**
 * Shown in national deployment mode alone. The validity type and the end date depend on each other
 * and are kept in step here.
 */
function LicenceValidity({ editing }: BlockProps) {
  const { findings, disabled } = editing;
  const merchant = merchantOf(editing.value);
  const patch = patchOf(editing);
  const isLongTerm = merchant.enterpriseCreditValidityType === LONG_TERM;
  // Both dates share their kind and upper limit, and each patches the field that its path names.
  const date = (path: 'enterpriseCreditStart' | 'enterpriseCreditExpired') => ({
    path,
    type: DATE.kind,
    max: DATE.max,
    error: errorAt(findings, path),
    value: merchant[path],
    onChange: (day: string) => patch({ [path]: day }),
  });
  // Ticking long-term validity empties the end date in the same patch, so no old date stays behind
  // the disabled field. Unticking clears the type and leaves the end date empty, and it is then
  // required again.
  return (
    <Block title="0. 营业执照有效期（当前易宝全国展业模式必填）">
      <FieldGrid>
        <DateField {...date('enterpriseCreditStart')} label="有效期开始" required disabled={disabled} />
        <DateField
          {...date('enterpriseCreditExpired')}
          label="有效期结束"
          required={!isLongTerm}
          disabled={disabled || isLongTerm}
        />
        <CheckField
          label="营业执照长期有效"
          value={isLongTerm}
          disabled={disabled}
          onChange={(isTicked) =>
            patch(
              isTicked
                ? { enterpriseCreditValidityType: LONG_TERM, enterpriseCreditExpired: '' }
                : { enterpriseCreditValidityType: '' },
            )
          }
        />
      </FieldGrid>
    </Block>
  );
}

/**
 * The recognition is passed in from outside, so its status may belong to a reading that was
 * started elsewhere.
 */
function Representative({
  editing,
  recognition: { status, recognizeWithStatus },
}: BlockProps & { recognition: Recognition }) {
  // Reading takes a while, so the facts are applied to the intake that the updater receives when
  // it ends, not to the one on screen when the picture was picked. A reading without a result
  // changes nothing.
  async function readFront(pages: PickedPage[]) {
    const reading = await recognizeWithStatus(pages, 'IDENTITY_CARD_FRONT', parseIdentityCardFront);
    if (reading) editing.onChange((intake) => applyIdentityFrontFacts(intake, reading));
  }
  // The back of the card goes the same way with its own parser, and its facts are applied
  // separately, so either side can be picked first.
  async function readBack(pages: PickedPage[]) {
    const reading = await recognizeWithStatus(pages, 'IDENTITY_CARD_BACK', parseIdentityCardBack);
    if (reading) editing.onChange((intake) => applyIdentityBackFacts(intake, reading));
  }
  // The status line leaves out a business licence reading, which isn't about these two pictures.
  return (
    <Block title="1. 法定代表人／个体经营者">
      <MerchantFields
        editing={editing}
        fields={representativeFields(merchantOf(editing.value).nationalDeploymentMode)}
      />
      <FieldGrid>
        <QualificationUploadSlot
          {...merchantSlot(editing, 'legalLicenceFrontUrls')}
          label="身份证人像面"
          help="图片会在本机识别姓名、证件号和住址并预填。"
          onFilesSelected={readFront}
        />
        <QualificationUploadSlot
          {...merchantSlot(editing, 'legalLicenceBackUrls')}
          label="身份证国徽面"
          help="图片会在本机识别证件有效期并预填。"
          onFilesSelected={readBack}
        />
      </FieldGrid>
      {status && status.kind !== 'BUSINESS_LICENSE' && <RecognitionLine {...status} />}
    </Block>
  );
}

/**
 * No owner is drawn when the representative is the owner. Otherwise an empty list still gives
 * place 0, so there are fields to fill in, and a list of three gives places 0, 1 and 2. Place 0
 * stands directly in the block; later ones get a titled block of their own.
 */
function BeneficialOwners({ editing }: BlockProps) {
  const { uboSameAsLegal, uboInfoList } = merchantOf(editing.value);
  // The form adds one owner. Further ones come from the file, and are checked like the first, so they have fields too.
  const places = uboSameAsLegal ? [] : [...Array(Math.max(1, uboInfoList.length)).keys()];
  return (
    <Block title="4. 最终受益人（企业类商户必填；部分产品也会要求个体商户提交）">
      <MerchantFields editing={editing} fields={REPRESENTATIVE_AS_OWNER_FIELDS} />
      {places.map((place) =>
        place === 0 ? (
          <Owner key={place} editing={editing} place={place} />
        ) : (
          <Block key={place} title={ownerTitle(place)}>
            <Owner editing={editing} place={place} />
          </Block>
        ),
      )}
    </Block>
  );
}

/**
 * Draws one beneficial owner by place in the list. The place may not exist in the intake yet, so
 * reading and writing go through ownerAt and patchOwner.
 */
function Owner({ editing, place }: BlockProps & { place: number }) {
  // This name is the prefix of every path below, for the text fields and the two uploads alike,
  // which is how findings reach the owner they concern.
  const name = ownerField(place);
  // Builds the upload for one side of the card; its path is the owner's name, a dot and the field.
  const slot = (side: keyof BeneficialOwner & `${string}Urls`) =>
    slotAt(
      editing,
      `${name}.${side}`,
      (intake) => ownerAt(intake, place)[side],
      (intake, pages) => patchOwner(intake, place, { [side]: pages }),
    );
  // The table sees a record with a single key, the owner's name, so its paths are that name
  // followed by the field. A change is run on such a record built from the current intake, and the
  // owner is then taken out again for the patch. If the key were missing from the result, the
  // patch would be empty. `when` is dropped from the fields, so the table receives no condition
  // for them.
  return (
    <>
      <FieldTable<Record<string, BeneficialOwner>>
        fields={OWNER_FIELDS.map(({ when, ...field }) => ({ ...field, path: `${name}.${field.path}` }))}
        values={{ [name]: ownerAt(editing.value, place) }}
        findings={editing.findings}
        disabled={editing.disabled}
        onChange={(change) =>
          editing.onChange((intake) =>
            patchOwner(intake, place, change({ [name]: ownerAt(intake, place) })[name] ?? {}),
          )
        }
      />
      <FieldGrid>
        <QualificationUploadSlot {...slot('uboLicenceFrontUrls')} label="最终受益人身份证人像面" />
        <QualificationUploadSlot {...slot('uboLicenceBackUrls')} label="最终受益人身份证国徽面" />
      </FieldGrid>
    </>
  );
}
