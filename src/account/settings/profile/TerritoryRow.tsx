/*
 * Shows the home territory as a row that unfolds a picker with an alias field. useTerritoryEditor
 * holds the state and decides when the picker is shown; this component passes single-field changes
 * to it and reads back the merged draft, in which unchanged fields have their stored or derived
 * values.
 */
import { Row } from '#account/settings/rows.tsx';
import type { UserRecord } from '#core/session/userRecord.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { TerritorySelector } from '#ui/territory/TerritorySelector.tsx';
import { useTerritoryEditor } from './useTerritoryEditor.ts';

/**
 * location comes from the caller, so the row's value does not follow the draft while a choice is
 * being made.
 */
export function TerritoryRow({ user, location }: { user: UserRecord | null; location: string }) {
  const words = useI18n().copy.settings;
  // City code and city name arrive through separate callbacks, so change has to merge a patch and
  // not replace the draft.
  const { isShown, isSaving, draft, change, toggle, saveTerritory, cancelTerritory } = useTerritoryEditor(user);
  return (
    <>
      <Row label={words.territoryLabel} value={location} isExpanded={isShown} onPress={toggle} />
      {isShown && (
        <div className="settings-territory">
          <TerritorySelector
            provinceCode={draft.provinceCode}
            cityCode={draft.cityCode}
            onProvinceCodeChange={(provinceCode) => change({ provinceCode })}
            onCityCodeChange={(cityCode) => change({ cityCode })}
            onCityNameChange={(cityName) => change({ cityName })}
            showAlias
            aliasValue={draft.alias}
            onAliasChange={(alias) => change({ alias })}
            aliasLabel={words.territoryAliasLabel}
            aliasPlaceholder={words.territoryAliasPlaceholder}
            helperText={words.territoryHelperText}
          />
          <div className="settings-buttons">
            <button type="button" className="paper-button is-primary" disabled={isSaving} onClick={saveTerritory}>
              {isSaving ? '保存中…' : words.territorySaveAction}
            </button>
            <button type="button" className="paper-button" onClick={cancelTerritory}>
              {words.cancelLabel}
            </button>
          </div>
        </div>
      )}
    </>
  );
}
