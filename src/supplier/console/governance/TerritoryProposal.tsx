/*
 * Lets a supplier propose a main territory: a city, a reason and, if wanted, a capability to link
 * it with. The fields live in one object kept by useTyped, so they outlast leaving the page, and
 * submitting goes through the governance object shared with the capability form. Territories
 * already known are listed above the fields and also serve to recognise a newly arrived proposal.
 */
import { supplierCapabilityLabel } from '#core/session/operatingSystem.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { ConsoleButton, ConsoleRow } from '#ui/console/ConsoleControls.tsx';
import { ConsoleSectionHeader } from '#ui/console/ConsolePanels.tsx';
import { useCompactLayout } from '#ui/console/useCompactLayout.ts';
import { SelectField, TextAreaField } from '#ui/form/fields.tsx';
import { TerritorySelector } from '#ui/territory/TerritorySelector.tsx';
import { capabilityStatus, isGrantedOrPending, proposeTerritory, type SupplierGovernanceState } from './governance.ts';
import type { Governance } from './useGovernance.ts';

/**
 * Both the starting value and the source of the field names that change accepts, so a new field
 * has to be added here first.
 */
const EMPTY = { provinceCode: '', cityCode: '', capabilityCode: '', reason: '' };

export function TerritoryProposal({ state, governance }: { state: SupplierGovernanceState; governance: Governance }) {
  const isCompact = useCompactLayout();
  const [form, setForm, { isSending, send }] = useTyped('territory proposal', EMPTY);
  // Builds on the last form rather than the rendered one, so two changes in a row, such as
  // province and then city, do not undo each other.
  const change = (name: keyof typeof EMPTY) => (value: string) => setForm((last) => ({ ...last, [name]: value }));
  // Pending capabilities can be linked too, so a supplier need not wait for one to be granted
  // before proposing a territory for it.
  const linkable = state.capabilities
    .filter(({ status }) => isGrantedOrPending(status))
    .map(({ code }) => ({ value: code, label: supplierCapabilityLabel(code) }));

  // City is checked before reason, so with both missing only the city is asked for. A refusal
  // returns before send, so nothing leaves the page.
  function submitTerritoryProposal() {
    const reason = form.reason.trim();
    if (!form.cityCode) return governance.refuse('请先选择供应商实际经营与履约覆盖的城市。');
    if (!reason) return governance.refuse('请填写经营地域申请说明，说明服务、供货或履约依据。');
    return send(() =>
      governance.submit({
        // An empty capability code stands for the whole entity; it is the value of the first
        // option in the select.
        send: () => proposeTerritory(form.cityCode, reason, form.capabilityCode),
        // The city alone would also match an older proposal for it. If 530500 is already known
        // under one id, only an entry for 530500 with another id counts as this one. Here state is
        // the list as it was when the button was pressed, now the one read afterwards.
        isDone: (now) =>
          now.territories.some(
            ({ id, territoryCode }) =>
              territoryCode === form.cityCode && !state.territories.some((known) => known.id === id),
          ),
        subject: '申请主经营地域',
        success: '经营地域申请已提交。',
        failure: '经营地域申请提交失败。',
      }),
    );
  }

  // A disabled fieldset disables the native controls inside it, so this one flag locks the fields
  // while sending. The button checks isBusy as well, because the capability form may be the one at
  // work.
  return (
    <fieldset className="desk-stack" aria-label="申请主经营地域" disabled={isSending}>
      <ConsoleSectionHeader
        title="申请主经营地域"
        subtitle="主经营地域是实际供货、接待或履约围栏，不等同于艺人内容归属地。"
      />
      {state.territories.length > 0 && (
        <ConsoleRow>
          {state.territories.map(({ id, name, status, capabilityCode }) => (
            <span key={id} className="desk-chip">
              {name} · <span className={`is-${capabilityStatus(status).tone}`}>{capabilityStatus(status).label}</span>
              {capabilityCode && ` · ${supplierCapabilityLabel(capabilityCode)}`}
            </span>
          ))}
        </ConsoleRow>
      )}
      <TerritorySelector
        provinceCode={form.provinceCode}
        cityCode={form.cityCode}
        onProvinceCodeChange={change('provinceCode')}
        onCityCodeChange={change('cityCode')}
        provinceLabel="实际经营省份"
        cityLabel="实际经营城市"
        helperText="先申报可长期核验的核心地域；跨地域经营后续按事实增加服务地域。"
        showCode={false}
        isField
        gridColumns={isCompact ? '1fr' : '1fr 1fr'}
      />
      <SelectField
        label="关联经营能力（可选）"
        options={[{ value: '', label: '主体主经营地域' }, ...linkable]}
        value={form.capabilityCode}
        onChange={change('capabilityCode')}
      />
      <TextAreaField
        label="地域依据"
        rows={3}
        maxLength={500}
        placeholder="请说明产地、房源、活动场地、仓配或接待能力与该地域的关系。"
        value={form.reason}
        onChange={change('reason')}
      />
      <ConsoleRow>
        <ConsoleButton tone="gold" busy={isSending} disabled={governance.isBusy} onClick={submitTerritoryProposal}>
          {isSending ? '提交中…' : '提交地域审核'}
        </ConsoleButton>
      </ConsoleRow>
    </fieldset>
  );
}
