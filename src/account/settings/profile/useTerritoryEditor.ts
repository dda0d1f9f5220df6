/*
 * Drives the territory picker: whether it is open, what was changed and how that is saved. The
 * editor keeps only the changed fields, and an undefined draft means closed; the full draft is
 * rebuilt on each render from the stored user, derived defaults and those changes. The user, a
 * missing territory or the settings query can open it, and a finished save closes it through an
 * effect.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useProfileSave } from '#account/settings/useProfileSave.ts';
import { useSettingsQuery } from '#account/settings/useSettingsQuery.ts';
import { isLocalPreviewToken, useAuthStore } from '#core/session/sessionStore.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { useTypedEditor } from '#core/session/useTypedEditor.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';

interface TerritoryDraft {
  provinceCode: string;
  cityCode: string;
  cityName: string;
  alias: string;
}

/** Only what was changed; the picker finds the province of the stored city by itself. */
type TerritoryChanges = Partial<TerritoryDraft>;

/**
 * A province alone is not yet a choice; a city or an alias is, even an empty alias.
 */
const isChosen = ({ cityCode, alias }: TerritoryChanges) => (cityCode ?? alias) !== undefined;

export function useTerritoryEditor(user: UserRecord | null) {
  const { territorySelectRequired, territorySaveFailed } = useI18n().copy.settings.feedback;
  const query = useSettingsQuery();
  const { save } = useProfileSave(territorySaveFailed, '地域归属更新失败');
  const isPreview = useAuthStore((session) => isLocalPreviewToken(session.token));
  const storedCode = user?.territoryCode ?? '';
  const editor = useTypedEditor('home territory', isChosen, { outlastsReload: true });
  const changes = editor.draft ?? {};
  const hasMoved = (changes.cityCode ?? storedCode) !== storedCode;
  // The earlier place is no name for another city.
  const alias = hasMoved ? (changes.cityName ?? '') : (user?.locationLabel ?? '');
  // changes comes last and wins. With stored city A and a change to B named 'Bay', alias is 'Bay'
  // until one is typed; going back to A restores the stored label.
  const draft = { provinceCode: '', cityCode: storedCode, cityName: '', alias, ...changes };

  const open = useEffectEvent(() => editor.open({}));
  useEffect(() => {
    if (!storedCode || query.asksForTerritory) open();
  }, [storedCode, query.asksForTerritory]);

  // As an effect, it neither fetches back a user who has left nor works on the query of before the save.
  const close = useEffectEvent(() => {
    if (query.asksForTerritory) query.dropTerritoryRequest();
    editor.setAside();
  });
  // A count and not a flag, so a second save runs the effect again; zero keeps it from closing on
  // mount.
  const [saves, setSaves] = useState(0);
  useEffect(() => {
    if (saves > 0) close();
  }, [saves]);

  const isInPanel = query.panel === 'profile' || query.focusesTerritory;
  return {
    isShown: isInPanel && editor.draft !== undefined,
    isSaving: editor.isSending,
    draft,
    change: editor.change,
    // From another panel the press selects the profile and opens the picker, even when a draft
    // exists; only inside the panel does it close.
    toggle() {
      if (!isInPanel) query.selectPanel('profile');
      if (isInPanel && editor.draft) editor.setAside();
      else editor.open({});
    },
    async saveTerritory() {
      const { cityCode, cityName, alias } = draft;
      if (!cityCode) return browserFeedback.alert(territorySelectRequired);
      // A server fills in a missing label; a preview has none.
      const locationLabel = alias.trim() || (isPreview ? cityName || cityCode : '');
      // An untouched city or label is taken from the record passed to changed, so editing just the
      // alias does not write back an outdated city.
      const isLabelTouched = hasMoved || changes.alias !== undefined;
      const changed = (stored: UserRecord) => ({
        territoryCode: hasMoved ? cityCode : stored.territoryCode,
        locationLabel: isLabelTouched ? locationLabel : stored.locationLabel,
      });
      const { status } = await editor.send(() => save(changed));
      if (status === 'done') setSaves((count) => count + 1);
    },
    cancelTerritory: editor.throwAway,
  };
}
