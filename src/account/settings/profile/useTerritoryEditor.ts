import { useEffect, useEffectEvent, useState } from 'react';
import { useProfileSave } from '#account/settings/useProfileSave.ts';
import { useSettingsQuery } from '#account/settings/useSettingsQuery.ts';
import { isLocalPreviewToken, useAuthStore } from '#core/session/sessionStore.ts';
import { useInterruptedValues } from '#core/session/useInterruptedValues.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';

interface TerritoryDraft {
  provinceCode: string;
  cityCode: string;
  cityName: string;
  alias: string;
}

interface Unsaved {
  isOpen: boolean;
  changes: Partial<TerritoryDraft>;
}

const UNSAVED = {};

export function useTerritoryEditor(user: UserRecord | null) {
  const { territorySelectRequired, territorySaveFailed } = useI18n().copy.settings.feedback;
  const query = useSettingsQuery();
  const { save, isSaving } = useProfileSave(territorySaveFailed, '地域归属更新失败');
  const isPreview = useAuthStore((session) => isLocalPreviewToken(session.token));
  const storedCode = user?.territoryCode ?? '';
  const { resumed } = useInterruptedValues(UNSAVED, user?.id, (): Unsaved => ({ isOpen, changes }));
  const [isOpen, setIsOpen] = useState(resumed?.isOpen ?? false);
  // Only what was changed; the picker finds the province of the stored city by itself.
  const [changes, setChanges] = useState(resumed?.changes ?? {});
  const hasMoved = (changes.cityCode ?? storedCode) !== storedCode;
  // The earlier place is no name for another city.
  const alias = hasMoved ? (changes.cityName ?? '') : (user?.locationLabel ?? '');
  const draft = { provinceCode: '', cityCode: storedCode, cityName: '', alias, ...changes };

  useEffect(() => {
    if (!storedCode || query.asksForTerritory) setIsOpen(true);
  }, [storedCode, query.asksForTerritory]);

  // As an effect, it neither fetches back a user who has left nor works on the query of before the save.
  const dropRequest = useEffectEvent(() => query.asksForTerritory && query.dropTerritoryRequest());
  const [saves, setSaves] = useState(0);
  useEffect(() => {
    if (saves === 0) return;
    dropRequest();
    setIsOpen(false);
    setChanges({});
  }, [saves]);

  const isInPanel = query.panel === 'profile' || query.focusesTerritory;
  return {
    isShown: isInPanel && isOpen,
    isSaving,
    draft,
    change: (changed: Partial<TerritoryDraft>) => setChanges((before) => ({ ...before, ...changed })),
    toggle() {
      if (!isInPanel) query.selectPanel('profile');
      setIsOpen(!isInPanel || !isOpen);
    },
    async saveTerritory() {
      const { cityCode, cityName, alias } = draft;
      if (!cityCode) return browserFeedback.alert(territorySelectRequired);
      // A server fills in a missing label; a preview has none.
      const locationLabel = alias.trim() || (isPreview ? cityName || cityCode : '');
      const isLabelTouched = hasMoved || changes.alias !== undefined;
      const isSaved = await save((stored) => ({
        territoryCode: hasMoved ? cityCode : stored.territoryCode,
        locationLabel: isLabelTouched ? locationLabel : stored.locationLabel,
      }));
      if (isSaved) setSaves((count) => count + 1);
    },
    cancelTerritory() {
      setChanges({});
      setIsOpen(false);
    },
  };
}
