/*
 * Renders the form that narrows the user list, keeping no state of its own. Each edit goes to the
 * parent as a partial change through `onChange`, and `onApply` is called separately, on submit or
 * on reset, so typing alone applies nothing.
 */
import { NO_FILTERS, type UserGovernanceFilters } from '#hq/admin/users/governedUser.ts';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { type FieldOption, SelectField, TextField } from '#ui/form/fields.tsx';
import { TerritorySelector } from '#ui/territory/TerritorySelector.tsx';

/**
 * The empty value equals the one in `NO_FILTERS`, so choosing "all" is the same as not filtering,
 * and the parameter is left out of the request.
 */
const USER_ROLE_FILTER_OPTIONS: FieldOption[] = [
  { value: '', label: '全部身份' },
  { value: 'TOURIST', label: '旅人' },
  { value: 'ARTIST_BASIC', label: 'Quenlo' },
  { value: 'PRINCIPAL', label: '主理人' },
  { value: 'SUPPLIER', label: '供应商' },
];

const ACCOUNT_STATUS_FILTER_OPTIONS: FieldOption[] = [
  { value: '', label: '全部账号状态' },
  { value: 'ACTIVE', label: '正常' },
  { value: 'BANNED', label: '已封号' },
];

const COOPERATION_STATUS_FILTER_OPTIONS: FieldOption[] = [
  { value: '', label: '全部合作状态' },
  { value: 'ACTIVE', label: '合作中' },
  { value: 'TERMINATED', label: '已解除合作' },
];

interface UserFiltersProps {
  filters: UserGovernanceFilters;
  /**
   * Carries only the fields that changed, so the parent has to merge them into the current filters
   * and not replace the whole set.
   */
  onChange: (changes: Partial<UserGovernanceFilters>) => void;
  onApply: () => void;
}

export function UserFilters({ filters, onChange, onApply }: UserFiltersProps) {
  // Ties a field to one filter by name: choosing a role calls `onChange({ role: 'PRINCIPAL' })`.
  // The label is hidden but still passed to each field.
  const bound = (name: keyof UserGovernanceFilters) => ({
    hidesLabel: true,
    value: filters[name],
    onChange: (value: string) => onChange({ [name]: value }),
  });

  function reset() {
    // The order matters, and both calls run in the same handler, before React renders again.
    // `onApply` gets no arguments, so the parent must make the cleared filters available to it by
    // then.
    onChange(NO_FILTERS);
    onApply();
  }

  return (
    <form
      className="user-filters"
      onSubmit={(event) => {
        // Without this the browser would submit the form itself and reload the page. Handling the
        // submit event also covers the Enter key in the search field.
        event.preventDefault();
        onApply();
      }}
    >
      <h3>筛选与列表</h3>
      <TextField
        {...bound('q')}
        label="搜索用户"
        type="search"
        placeholder="搜索手机号 / 昵称 / 姓名"
        autoComplete="off"
        wide
      />
      <SelectField {...bound('role')} label="身份" options={USER_ROLE_FILTER_OPTIONS} wide />
      <SelectField {...bound('accountStatus')} label="账号状态" options={ACCOUNT_STATUS_FILTER_OPTIONS} />
      <SelectField {...bound('cooperationStatus')} label="合作状态" options={COOPERATION_STATUS_FILTER_OPTIONS} />
      <div className="is-wide">
        <TerritorySelector
          provinceCode={filters.provinceCode}
          cityCode={filters.territoryCode}
          onProvinceCodeChange={(provinceCode) => onChange({ provinceCode })}
          onCityCodeChange={(territoryCode) => onChange({ territoryCode })}
          provinceLabel="省级地区"
          cityLabel="地级市 / 地区"
          provincePlaceholder="全部省级地区"
          cityPlaceholder="全部地级市 / 地区"
          showCode={false}
          isField
        />
      </div>
      <ConsoleButton type="submit" tone="gold" solid>
        应用筛选
      </ConsoleButton>
      <ConsoleButton onClick={reset}>重置</ConsoleButton>
    </form>
  );
}
