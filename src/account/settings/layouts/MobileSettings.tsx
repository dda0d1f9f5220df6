/*
 * Lays out the settings for a narrow screen, with the list of panels, one panel, or the bio editor
 * in view. The query decides which panel is selected, and `sections` decides which ones exist. The
 * header's back button and the native back event both end in goBack, so they take the same steps.
 */
import { ChevronRight } from 'lucide-react';
import { useEffect, useEffectEvent } from 'react';
import { useNavigate } from 'react-router';
import { settingsPanels } from '#account/settings/panels.ts';
import { useSettingsQuery } from '#account/settings/useSettingsQuery.ts';
import { goBackOrFallback, historyIndex } from '#core/navigation.ts';
import { NATIVE_BACK_EVENT } from '#platform/nativeBridge.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import type { SettingsLayoutProps } from './layoutProps.ts';

/**
 * A list of panels, then one panel at a time. Neither step enters the history: "back" steps out by itself, and from a
 * panel that another page has led to straight back to that page.
 */
export function MobileSettings({
  sections,
  dialogs,
  bioEditor: openBioEditor,
  onLeaveBioEditor,
  children,
}: SettingsLayoutProps) {
  const words = useI18n().copy.settings;
  const navigate = useNavigate();
  const { panel, focusesTerritory, isChosenHere, selectPanel, leavePanel } = useSettingsQuery();
  // A panel named in the query wins over the territory flag, which by itself leads to the profile.
  const selected = panel ?? (focusesTerritory ? 'profile' : null);
  const panels = settingsPanels(words).filter(({ key }) => sections[key]);
  // Undefined for a key without a section as well, in which case the list is drawn.
  const shown = panels.find(({ key }) => key === selected);
  const bioEditor = shown?.key === 'profile' && openBioEditor;

  // Steps out from the innermost view: first the bio editor, then the panel, then the page. A
  // panel that was not chosen here is still left for the list when the history index is 0, as
  // there is no earlier page to return to.
  function goBack() {
    if (bioEditor) onLeaveBioEditor();
    else if (selected && (isChosenHere || historyIndex() === 0)) leavePanel();
    else goBackOrFallback(navigate);
  }

  // As an effect event it calls the goBack of the latest render, although the listener is added
  // only once. A plain function would keep the panel and bio editor of the first render.
  const takeNativeBack = useEffectEvent((event: Event) => {
    event.preventDefault();
    goBack();
  });
  useEffect(() => {
    window.addEventListener(NATIVE_BACK_EVENT, takeNativeBack);
    return () => window.removeEventListener(NATIVE_BACK_EVENT, takeNativeBack);
  }, []);

  // Behind the bio editor the section is hidden but stays mounted, so its state survives. Its
  // dialogs sit outside the hidden element and can still be seen.
  return (
    <main className="paper-page settings-page is-mobile">
      <PageHeader title={bioEditor ? words.bioLabel : (shown?.label ?? words.title)} onBack={goBack} />
      <div className="settings-body">
        {bioEditor}
        {!shown && (
          <nav className="settings-panels" aria-label="设置分类">
            {panels.map(({ key, label, icon: Icon }) => (
              <button
                key={key}
                type="button"
                className="settings-row"
                onClick={() => selectPanel(key, { replace: true })}
              >
                <Icon size={20} strokeWidth={1.5} aria-hidden="true" />
                <span>{label}</span>
                <ChevronRight size={18} strokeWidth={1.6} aria-hidden="true" />
              </button>
            ))}
          </nav>
        )}
        {shown && <div hidden={Boolean(bioEditor)}>{sections[shown.key]}</div>}
        {shown && dialogs[shown.key]}
        {children}
      </div>
    </main>
  );
}
