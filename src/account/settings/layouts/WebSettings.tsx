/*
 * Lays out the settings for a wide screen, with the navigation on one side and the chosen sections
 * on the other. The query's panel is matched against the categories on offer, and from the match
 * follow the selected entry, the sections drawn and the breadcrumb. An open bio editor covers the
 * sections without unmounting them.
 */
import { Fragment } from 'react';
import { Link } from 'react-router';
import { type CategoryKey, SETTINGS_SECTION_ORDER, settingsCategories } from '#account/settings/panels.ts';
import { useSettingsQuery } from '#account/settings/useSettingsQuery.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import '#ui/page/paper.css';
import type { SettingsLayoutProps } from './layoutProps.ts';
import './webSettings.css';

/** Categories beside an overview of all sections, or beside one of them. */
export function WebSettings({
  sections,
  dialogs,
  bioEditor: openBioEditor,
  onLeaveBioEditor,
  children,
}: SettingsLayoutProps) {
  const words = useI18n().copy.settings;
  const { panel, focusesTerritory, selectPanel } = useSettingsQuery();
  // The overview has no section of its own, so it is let through by name; the others need one.
  const offered = settingsCategories(words).filter(({ key }) => key === 'overview' || sections[key]);
  const category = offered.find(({ key }) => key === panel);
  // A panel that isn't on offer counts as none, and leads to the profile if the territory flag is
  // set, or else to the overview.
  const selected = category?.key ?? (focusesTerritory ? 'profile' : 'overview');
  const shown = SETTINGS_SECTION_ORDER.filter((key) => selected === 'overview' || key === selected);
  // Holds in the overview too, because that includes the profile.
  const bioEditor = shown.includes('profile') && openBioEditor;
  // Falsy for the overview and for an unmatched panel, which leaves the header in its plain form.
  // A profile reached through the territory flag alone has no crumb either.
  const crumb = bioEditor ? words.bioLabel : category?.key !== 'overview' && category?.label;

  // With the bio editor open, the navigation marks the profile, and pressing any entry just leaves
  // the editor, whichever key it was. Otherwise a press selects the panel, unless the query names
  // it already.
  return (
    <main className="settings-page is-web">
      <header className={crumb ? 'settings-header is-secondary' : 'settings-header'}>
        <p className="settings-hint">
          <Link to="/guest/me">个人中心</Link> / {words.title}
          {crumb && ` / ${crumb}`}
        </p>
        <h1>账号与设置</h1>
        <p className="settings-hint">管理个人资料、常用地址和账号偏好。</p>
      </header>
      <div className="settings-columns">
        {bioEditor ? (
          <SettingsNav categories={offered} selected="profile" onChoose={onLeaveBioEditor} />
        ) : (
          <SettingsNav categories={offered} selected={selected} onChoose={(key) => key !== panel && selectPanel(key)} />
        )}
        <div className="settings-body">
          {bioEditor}
          <div className={selected === 'overview' ? 'settings-overview' : undefined} hidden={Boolean(bioEditor)}>
            {shown.map((key) => (
              <Fragment key={key}>{sections[key]}</Fragment>
            ))}
          </div>
          {shown.map((key) => (
            <Fragment key={key}>{dialogs[key]}</Fragment>
          ))}
          {children}
        </div>
      </div>
    </main>
  );
}

interface SettingsNavProps {
  categories: readonly ReturnType<typeof settingsCategories>[number][];
  selected: CategoryKey;
  onChoose: (key: CategoryKey) => void;
}

/**
 * Keeps no selection itself. The entry equal to `selected` gets aria-current, and each press is
 * reported, even on that entry, so the caller decides whether it does anything.
 */
function SettingsNav({ categories, selected, onChoose }: SettingsNavProps) {
  return (
    <nav className="settings-nav" aria-label="设置分类">
      {categories.map(({ key, label }) => (
        <button
          key={key}
          type="button"
          aria-current={key === selected ? 'page' : undefined}
          onClick={() => onChoose(key)}
        >
          {label}
        </button>
      ))}
    </nav>
  );
}
