/*
 * Joins the general application form with the choice of a paid entity and the agreements to sign.
 * Values pass from the form through withVerifiedName; the settlement in them decides which
 * agreements are asked for, and ticks and entity edits go back through `change`. A submission is
 * checked in a fixed order, from login and lock through the form's own fields and the entity to
 * the agreements, and stops at the first obstacle. The payload is built only after that.
 */
import { entityFinding } from '#applications/entity/entityChoice.ts';
import {
  assertOperatingEntity,
  type NormalizedSettlement,
  type OperatingEntitySettlement,
} from '#applications/entity/operatingEntitySettlement.ts';
import { useAgreementConfirmation } from '#applications/frame/useAgreementConfirmation.ts';
import { type ApplicationForm, useApplicationForm, type ValuesChange } from '#applications/frame/useApplicationForm.ts';
import { isApplicationStanding } from '#applications/record/roleApplication.ts';
import type { AgreementAcceptance } from '#core/agreements/agreementCodes.ts';
import { userRoleCodes } from '#core/session/roles.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import type { Finding } from '#ui/form/findings.ts';
import { agreementCodesOf, type ContentRoleValues, withVerifiedName } from './contentRole.ts';

/** What every such request ends in. */
export interface Confirmations {
  agreementReadAcks: AgreementAcceptance[];
  operatingEntitySettlement: NormalizedSettlement;
}

export interface ContentRoleForm<Values> extends ApplicationForm<Values> {
  agreementCode: string;
  agreementFailure: string;
  mayLackAgreements?: boolean;
  submitted: string;
  /** Said when a locked form is submitted. */
  lockedText?: (isRoleHeld: boolean) => string;
  /** Of the form's own fields, in the order in which they are told. */
  findingsOf: (values: Values, user: UserRecord) => Finding[];
  payloadOf: (values: Values, confirmations: Confirmations) => object;
}

/** The application frame with an operating entity, and the agreements that follow from its kind. */
export function useContentRoleForm<Values extends ContentRoleValues>(definition: ContentRoleForm<Values>) {
  const form = useApplicationForm(definition);
  const { user, areEntitiesRead } = form;
  // The verified name is laid over the values at every render and isn't written back here, so the
  // code below must read `values` and not `form.values`.
  const values = withVerifiedName(form.values, user);
  const change = form.change as (changes: ValuesChange<ContentRoleValues>) => void;
  const settlement = values.operatingEntitySettlement;
  // A PERSONAL settlement, or one without a type, gives three codes and an ENTERPRISE one gives
  // two, so a change of kind changes what has to be ticked.
  const codes = agreementCodesOf(definition.agreementCode, settlement);
  const agreements = useAgreementConfirmation(
    codes,
    { values, change },
    { enabled: user !== null, mayBeNone: definition.mayLackAgreements },
  );
  const isRoleHeld = userRoleCodes(user).includes(definition.targetRole);
  const isLocked = isRoleHeld || isApplicationStanding(form.application);

  async function submit() {
    if (!form.ensureLoggedIn() || !user) return;
    // Without a `lockedText` the press on a locked form ends silently.
    if (isLocked) return definition.lockedText && form.tell(definition.lockedText(isRoleHeld));
    // Only the first finding is told, and the entity is examined only when the form's own fields
    // have none.
    const finding = definition.findingsOf(values, user)[0] ?? entityFinding(settlement, areEntitiesRead, user.realName);
    if (finding) return form.tellFinding(finding);
    if (!agreements.acks) return form.tellFinding({ path: agreements.openField, message: definition.agreementFailure });
    const payload = definition.payloadOf(values, {
      agreementReadAcks: agreements.acks,
      operatingEntitySettlement: assertOperatingEntity(settlement, { verifiedRealName: user.realName }),
    });
    await form.submit(payload, definition.submitted);
  }

  const entityPicker = {
    value: settlement,
    onChange: (operatingEntitySettlement: OperatingEntitySettlement) => change({ operatingEntitySettlement }),
    onExistingAccountChange: form.setEntitiesRead,
    verifiedRealName: user?.realName,
    disabled: isLocked,
    isUnderReview: form.application?.status === 'PENDING',
  };
  // The spread has to come first: `values` and `submit` here replace the form's own members of the
  // same names.
  return { ...form, values, agreements, entityPicker, isRoleHeld, isLocked, submit };
}
