/*
 * Shows the name, scopes and territory of a submitted application as a list that can't be edited.
 * A fact found in neither source gets a sentence saying it was saved, not a blank.
 */
import { CircleCheck } from 'lucide-react';
import type { SupplierValues } from '#applications/supplier/supplierValues.ts';
import { firstText, type ServerRecord } from '#core/serverValues.ts';
import { businessScopeLabel, normalizeBusinessScopes } from '#core/suppliers/businessScopes.ts';
import { dotted } from '#core/texts.ts';
import './lockedSummary.css';

interface LockedSummaryProps {
  materials: ServerRecord;
  values: SupplierValues;
}

/** What was submitted goes before the form's values, which may be a draft that was never sent. */
export function LockedSummary({ materials, values }: LockedSummaryProps) {
  // One source gives the whole place. Picked field by field, a submitted province could end up
  // beside a city from the draft.
  const place = materials.territoryCode ? materials : values;
  // `??` passes over null and undefined only, so a submitted empty list isn't replaced by the
  // draft's scopes.
  const scopes = normalizeBusinessScopes(materials.requestedBusinessScopes ?? values.requestedBusinessScopes);
  const facts = {
    '经营主体：': firstText(materials.companyName, values.companyName),
    '经营类目：': scopes.map(businessScopeLabel).join('、'),
    '经营地域：': firstText(dotted(place.provinceName, place.cityName), place.territoryCode),
  };
  return (
    <section className="application-section locked-summary">
      <h2>
        <CircleCheck size={20} strokeWidth={1.7} aria-hidden />
        本次提交内容已锁定
      </h2>
      <dl>
        {Object.entries(facts).map(([name, fact]) => (
          <div key={name}>
            <dt>{name}</dt>
            <dd>{fact || '已随申请保存'}</dd>
          </div>
        ))}
      </dl>
      <div className="application-note">
        <p>身份证号、银行账号和证照原件属于受保护资料，审核等待页不回显，也不会用空白字段或默认选项替代已提交内容。</p>
        <p>如平台退回补件，页面会一次显示本轮完整原因，并只重新开放需要修改的字段。</p>
      </div>
    </section>
  );
}
