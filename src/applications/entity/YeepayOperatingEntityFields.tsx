/*
 * Edits one settlement that the parent owns: it draws from `value` and hands every change back as
 * a whole new value through onChange. For a signed-in user it first reads the entities that the
 * platform holds; a reused one that is among them is shown as a summary, and otherwise the fields
 * of a new entity are drawn. Only the code as typed and a count of kind choices are kept here. An
 * effect may also reuse a sole eligible entity without a press, so `value` can change right after
 * the first reading.
 */
import { Building2, Landmark, Plus, Store, UserRound } from 'lucide-react';
import { useEffect, useEffectEvent, useState } from 'react';
import { useServerData } from '#core/data/useServerData.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { CheckField, FieldGrid, SelectField, TextField } from '#ui/form/fields.tsx';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import { ENTITY_FIELD, ENTITY_READ_FAILURE, freshSettlement, relationshipOptionsOf } from './entityChoice.ts';
import { LicenceVerification, useLicenceVerification } from './LicenceVerification.tsx';
import {
  hasPayeeAccount,
  isUnverifiedBusiness,
  loadOperatingEntities,
  type OperatingEntityRecord,
} from './operatingEntity.ts';
import './operatingEntityFields.css';
import {
  fitsMask,
  isRegisteredEntityType,
  isValidCreditCode,
  maskCreditCode,
  OPERATING_ENTITY_TYPES,
  type OperatingEntitySettlement,
  type OperatingEntityType,
  operatingEntityTypeLabel,
  reuseOperatingEntitySettlement,
} from './operatingEntitySettlement.ts';

/**
 * The kind buttons look up their label and icon here, so a further OperatingEntityType needs an
 * entry before it can be allowed.
 */
const ENTITY_KIND_CHOICES = {
  PERSONAL: { label: '自然人', Icon: UserRound },
  INDIVIDUAL_BUSINESS: { label: '个体工商户', Icon: Store },
  ENTERPRISE: { label: '企业／其他主体', Icon: Building2 },
};

const INTRO = '请在本页一次提交主体与易宝入网资料；Quenlo审核后代为调用易宝接口发起子商户入网。';
const CONFIRMATION = '我确认Quenlo平台将代我向易宝发起子商户入网；我只在易宝官方链接完成本人核验和电子签约。';

interface OperatingEntityFieldsProps {
  value: OperatingEntitySettlement;
  onChange: (value: OperatingEntitySettlement) => void;
  disabled?: boolean;
  /** Whether the user's entities could be read; told anew after every reading. */
  onExistingAccountChange?: (isRead: boolean) => void;
  defaultEntityType?: OperatingEntityType;
  allowedEntityTypes?: readonly OperatingEntityType[];
  /**
   * Fills the name of a natural person, whose name field is read-only here.
   */
  verifiedRealName?: string | null;
  onboardingContent?: { onboardingSectionIntro?: string; confirmationText?: string } | null;
  /** A single eligible entity is reused, and cannot be left. */
  preferExistingEntity?: boolean;
  /** A credit code known from elsewhere: the platform tells an entity's own only masked. */
  preferredRegistrationNo?: string;
  /** The one entity that this code belongs to; left out, any; empty, the one whose masked code it fits. */
  preferredEntityId?: string;
  /** The form is locked and waits for headquarters; a business can be verified meanwhile. */
  isUnderReview?: boolean;
  /** Where headquarters approves a business only once its electronic licence was verified. */
  approvalNeedsVerification?: boolean;
  /** For a page that fills them in too: a new business keeps its name and code whichever button of its own is pressed. */
  keepsNameAndCode?: boolean;
}

/** Where an applicant says who will be paid: an entity that the platform holds, or a new one. */
export function YeepayOperatingEntityFields({
  value,
  onChange,
  disabled = false,
  onExistingAccountChange,
  defaultEntityType = 'PERSONAL',
  allowedEntityTypes = OPERATING_ENTITY_TYPES,
  verifiedRealName,
  onboardingContent,
  preferExistingEntity = false,
  preferredRegistrationNo = '',
  preferredEntityId,
  isUnderReview = false,
  approvalNeedsVerification = true,
  keepsNameAndCode = false,
}: OperatingEntityFieldsProps) {
  const isSignedIn = useAuthStore((session) => Boolean(session.user?.id));
  const held = useServerData([isUnderReview], loadOperatingEntities, { enabled: isSignedIn });
  // Serves as the round of the licence verification. Each press on a kind button raises it, even
  // on the kind already chosen, and the verification then counts as not started.
  const [kindChoices, setKindChoices] = useState(0);
  // Undefined means that nothing was typed yet, which differs from a field that the user has
  // emptied: lacksCode fills in a known code only in the first case.
  const [typedCode, setTypedCode] = useState<string>();
  const verification = useLicenceVerification(kindChoices, isSignedIn);

  const isAllowed = (type: string | null): type is OperatingEntityType =>
    allowedEntityTypes.some((own) => own === type);
  const entities = held.data ?? [];
  const eligible = entities.filter(({ entityType }) => isAllowed(entityType));
  // Searched among all entities and not just the eligible, so one that was submitted is still
  // shown when its type isn't offered here. If it isn't found, for instance after a failed
  // reading, the fields of a new entity are drawn.
  const reused = value.mode === 'REUSE' ? entities.find(({ id }) => id === value.operatingEntityId) : undefined;
  // A type that isn't allowed is drawn as the default kind while `value` keeps its own; that is
  // why the verification of a new business is given `kind` explicitly.
  const kind = isAllowed(value.entityType) ? value.entityType : defaultEntityType;
  // The kind that a new entity starts with. A default of PERSONAL where only ENTERPRISE is allowed
  // gives ENTERPRISE; an empty list leaves the default.
  const firstKind = isAllowed(defaultEntityType) ? defaultEntityType : (allowedEntityTypes[0] ?? defaultEntityType);

  // Gives the code from elsewhere only to the entity it belongs to, and otherwise an empty string.
  // The empty id has to be caught first, since `??` replaces only a missing one: left out, it
  // becomes the entity's own id and matches, while 'another-entity' against 'entity-yushui'
  // doesn't.
  function knownCodeOf({ id, registrationNoMasked }: OperatingEntityRecord) {
    const code = preferredRegistrationNo.trim();
    const isOwn = preferredEntityId === '' ? fitsMask(code, registrationNoMasked) : (preferredEntityId ?? id) === id;
    return isOwn ? code : '';
  }

  const reuse = (entity: OperatingEntityRecord) =>
    onChange(
      reuseOperatingEntitySettlement({
        currentValue: value,
        operatingEntity: entity,
        preferredRegistrationNo: knownCodeOf(entity),
      }),
    );

  function chooseKind(type: OperatingEntityType) {
    // Both the old and the new kind must be registered. From ENTERPRISE to INDIVIDUAL_BUSINESS the
    // name stays; from PERSONAL it doesn't, or a person's name would become that of a business.
    const isKept = keepsNameAndCode && [type, value.entityType].every(isRegisteredEntityType);
    // The order of the spreads matters: the fresh settlement overwrites what belonged to the
    // former choice, and the kept name and code then overwrite the fresh ones.
    onChange({
      ...value,
      ...freshSettlement(type, verifiedRealName),
      ...(isKept && { legalName: value.legalName, registrationNo: value.registrationNo }),
    });
    setKindChoices((count) => count + 1);
  }

  function chooseNew() {
    // On a page that fills in the name and code too, a press while a new entity is already chosen
    // changes nothing, as a fresh settlement would drop them. Elsewhere the same press starts
    // over.
    if (!keepsNameAndCode || value.mode !== 'NEW') onChange(freshSettlement(firstKind, verifiedRealName));
  }

  // Reaches the newest callback without making it a dependency of the effect; otherwise a parent
  // that passes a new function at every render would be told at every render.
  const report = useEffectEvent((isRead: boolean) => onExistingAccountChange?.(isRead));
  useEffect(() => {
    // Nothing is told while loading. A failed reading followed by a good one gives false, then
    // true.
    if (held.status !== 'loading') report(held.status === 'ready');
  }, [held.status]);

  // Undefined as soon as two entities are eligible. One without an id is left out as well: reusing
  // it would leave the value's id empty, and the effect below would reuse it after every render.
  const only = preferExistingEntity && eligible.length === 1 && eligible[0]?.id ? eligible[0] : undefined;
  // True when the sole entity is chosen already but its known code isn't in the value yet. The
  // code must pass the check first; one that doesn't is never filled in this way, so the effect
  // doesn't repeat itself over a field that stays empty.
  const lacksCode = (entity: OperatingEntityRecord) =>
    typedCode === undefined &&
    entity.id === value.operatingEntityId &&
    !value.registrationNo.trim() &&
    isValidCreditCode(knownCodeOf(entity));
  // After every drawing: the form may have replaced the whole value since the last.
  useEffect(() => {
    // This comes to rest because reuse sets the id and the known code, after which neither
    // condition holds. It also takes back a press on the button for a new entity, whose fresh
    // settlement has no id.
    if (only && (!value.operatingEntityId || lacksCode(only))) reuse(only);
  });

  // Only a signed-in user waits, as nothing is read for others. The return has to stay below the
  // hooks, which React needs in the same order at every render.
  if (isSignedIn && held.status === 'loading') {
    return (
      <p className="entity-fields is-loading" role="status" data-field={ENTITY_FIELD}>
        正在读取经营主体…
      </p>
    );
  }

  const isRegistered = isRegisteredEntityType(kind);
  // Builds on the value of this render, so of two calls before the next one only the second's
  // change would last; fields that change together belong in one call.
  const edit = (changes: Partial<OperatingEntitySettlement>) => onChange({ ...value, ...changes });
  const field = (name: keyof OperatingEntitySettlement) => ({ path: `${ENTITY_FIELD}.${name}`, disabled });
  // Shared by the code fields of a new and of a reused business. Props written after the spread
  // win, which is how the reused one stays open during a review.
  const codeField = {
    ...field('registrationNo'),
    label: '统一社会信用代码',
    autoComplete: 'off',
    // Capitals put back into the field would move the caret, and double what a pinyin keyboard composes.
    value: typedCode?.toUpperCase() === value.registrationNo ? typedCode : value.registrationNo,
    // Typing 6k leaves 6k in the field and stores 6K. Once the value receives another code from
    // elsewhere, the two no longer agree and the stored one is shown.
    onChange(code: string) {
      setTypedCode(code);
      edit({ registrationNo: code.toUpperCase() });
    },
  } as const;
  // Stays usable in a locked form under review, because starting a verification sends the business
  // without changing the form's value.
  const verificationOf = (business: OperatingEntitySettlement) => (
    <LicenceVerification
      {...verification}
      business={business}
      disabled={disabled && !isUnderReview}
      isRequired={approvalNeedsVerification}
    />
  );
  return (
    <div className="entity-fields" data-field={ENTITY_FIELD}>
      <header>
        <h2 className="paper-heading">
          <Landmark size={19} strokeWidth={1.6} aria-hidden />
          经营主体与易宝收款档案 *
        </h2>
        <p>{onboardingContent?.onboardingSectionIntro || INTRO}</p>
      </header>

      {held.status === 'failed' && (
        <PageNotice
          action={
            <button type="button" onClick={held.reload}>
              重新读取经营主体
            </button>
          }
        >
          {ENTITY_READ_FAILURE}
        </PageNotice>
      )}

      {entities.length > 0 && (
        <fieldset className="entity-held" disabled={disabled}>
          <legend className="form-caption">复用已有经营主体</legend>
          {eligible.map((entity) => (
            <button
              key={entity.id}
              type="button"
              className="paper-choice"
              aria-pressed={entity === reused}
              onClick={() => reuse(entity)}
            >
              <strong>{entity.legalName}</strong>
              <small>{operatingEntityTypeLabel(entity.entityType)}</small>
              <small>
                易宝：
                {hasPayeeAccount(entity)
                  ? `已完成 · ${entity.account.recipientReferenceMasked || '已核验'}`
                  : '待本人完成安全办理'}
              </small>
            </button>
          ))}
          <button type="button" className="paper-choice is-new" aria-pressed={value.mode === 'NEW'} onClick={chooseNew}>
            <Plus size={16} aria-hidden />
            新增经营主体
          </button>
        </fieldset>
      )}

      {reused ? (
        <>
          <ReusedEntity entity={reused} knownCode={knownCodeOf(reused)} />
          {isUnverifiedBusiness(reused) && (
            <>
              <TextField
                {...codeField}
                disabled={disabled && !isUnderReview}
                placeholder={reused.registrationNoMasked}
                help={
                  isUnderReview
                    ? '这个主体还没有完成核验。填写完整代码后即可发起，不用等待审核结果。'
                    : '这个主体还没有完成核验。发起核验需要填写完整代码；代码有误请在这里更正，名称有误请新增经营主体。'
                }
              />
              {verificationOf(reuseOperatingEntitySettlement({ currentValue: value, operatingEntity: reused }))}
            </>
          )}
        </>
      ) : (
        <>
          <fieldset className="entity-kinds" disabled={disabled}>
            <legend className="form-caption">主体类型 *</legend>
            {allowedEntityTypes.map((type) => {
              const { label, Icon } = ENTITY_KIND_CHOICES[type];
              return (
                <button
                  key={type}
                  type="button"
                  className="paper-choice"
                  aria-pressed={type === kind}
                  onClick={() => chooseKind(type)}
                >
                  <Icon size={20} strokeWidth={1.5} aria-hidden />
                  {label}
                </button>
              );
            })}
          </fieldset>
          <FieldGrid>
            <TextField
              {...field('legalName')}
              wide
              required
              label={isRegistered ? '主体法定名称' : '自然人姓名'}
              placeholder={isRegistered ? '与营业执照完全一致' : '与平台实名认证一致'}
              readOnly={!isRegistered}
              value={value.legalName}
              onChange={(legalName) => edit({ legalName })}
            />
            {isRegistered && (
              <>
                <TextField
                  {...codeField}
                  required
                  placeholder="上传营业执照后自动识别；未识别时再填写"
                  help="系统优先从营业执照预填，请只核对；识别失败时才需要手动输入。"
                />
                <SelectField
                  {...field('relationshipType')}
                  required
                  label="您与主体的关系"
                  options={relationshipOptionsOf(kind)}
                  value={value.relationshipType}
                  onChange={(relationshipType) => edit({ relationshipType })}
                />
              </>
            )}
          </FieldGrid>
          {isRegistered && verificationOf({ ...value, entityType: kind })}
          <CheckField
            {...field('yeepayOnboardingConfirmed')}
            label={onboardingContent?.confirmationText || CONFIRMATION}
            value={value.yeepayOnboardingConfirmed}
            onChange={(yeepayOnboardingConfirmed) => edit({ yeepayOnboardingConfirmed })}
          />
        </>
      )}
    </div>
  );
}

/**
 * Sums up the chosen entity without fields. The credit code is told for registered kinds only, and
 * an unverified business goes without the sentence that nothing need be filled in, since the code
 * field follows below it.
 */
function ReusedEntity({ entity, knownCode }: { entity: OperatingEntityRecord; knownCode: string }) {
  // The platform's own mask comes first, then a mask made from the known code, then a plain
  // statement. `||` lets an empty string fall through as well as null.
  const code = entity.registrationNoMasked || maskCreditCode(knownCode) || '已由平台安全保存';
  return (
    <div className="entity-box">
      <strong>复用已有主体</strong>
      <p>
        {entity.legalName} · 易宝{hasPayeeAccount(entity) ? '已完成' : '待办理'}
      </p>
      {isRegisteredEntityType(entity.entityType) && (
        <p>{`统一社会信用代码：${code}。${isUnverifiedBusiness(entity) ? '' : '系统自动复用，无需再次填写。'}`}</p>
      )}
    </div>
  );
}
