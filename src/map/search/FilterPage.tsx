/*
 * Lets a visitor narrow people down by territory and identity, and lists those found. FilterPage
 * owns the criteria: they start from the address, change through the selectors and are written
 * back to the address after each change. Results hands them to usePersonSearch, which waits for
 * them to settle and keeps the earlier people meanwhile. PersonRow opens a person's page and
 * passes along the chapter to show.
 */
import { ArrowLeft, ChevronRight, UserRound } from 'lucide-react';
import { type CSSProperties, useEffect, useEffectEvent, useState } from 'react';
import { useNavigate, useSearchParams } from 'react-router';
import { addressOrNull } from '#core/address.ts';
import { goBackOrFallback } from '#core/navigation.ts';
import { resolveHomePath } from '#platform/surface.ts';
import { profilePath } from '#records/person/personPaths.ts';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import { TerritorySelector } from '#ui/territory/TerritorySelector.tsx';
import {
  cardStyle,
  emptyCardStyle,
  formLabelStyle,
  inputStyle,
  sectionTitleStyle,
  statusPillStyle,
  titleTextStyle,
} from '#ui/theme/tokens.ts';
import {
  criteriaSummary,
  DISCOVERY_IDENTITY_GROUPS,
  type DiscoveryPerson,
  hasCriterion,
  personSubtitle,
  readCriteria,
  type SearchCriteria,
} from './discovery.ts';
import { usePersonSearch } from './usePersonSearch.ts';
import './filterPage.css';

// Below 16px a phone zooms into the field it focuses.
const selectStyle: CSSProperties = { ...inputStyle, fontSize: '16px', padding: '10px 36px 10px 16px' };

/** Finds people by place and identity. */
export function FilterPage() {
  // The address is read once, by the initializer of the criteria. From then on the state leads and
  // the address follows, so a query that changes by other means while the page is mounted does not
  // alter the selects.
  const navigate = useNavigate();
  const [query, setQuery] = useSearchParams();
  const [criteria, setCriteria] = useState(() => readCriteria(query));
  // The names come from the territory selector and serve the summary alone. They are empty until
  // it reports them, as after opening an address that holds nothing but codes.
  const [provinceName, setProvinceName] = useState('');
  const [cityName, setCityName] = useState('');
  // Each change builds on the state before it, so a province and a city reported in the same batch
  // both survive. Spreading the rendered criteria instead would let the second call undo the
  // first.
  const choose = (name: keyof SearchCriteria) => (value: string) =>
    setCriteria((before) => ({ ...before, [name]: value }));

  // In the address they are still there after a look at somebody's page.
  const keepInAddress = useEffectEvent(() => {
    // Begins with a copy of the present query, so parameters that are not criteria stay. With
    // "?x=1&cityCode=532900" and a city that has been cleared, "x=1" remains.
    const kept = new URLSearchParams(query);
    for (const [name, value] of Object.entries(criteria)) {
      if (value) kept.set(name, value);
      else kept.delete(name);
    }
    // An unchanged query causes no navigation, as on the first render of an address already in
    // order. Replacing the entry keeps the choices out of the history, so going back leaves the
    // page instead of stepping through them.
    if (`${kept}` !== `${query}`) setQuery(kept, { replace: true });
  });
  // The criteria are the sole dependency. The effect event still sees the latest query, and
  // writing the address does not set the effect off again.
  useEffect(() => keepInAddress(), [criteria]);

  return (
    <main className="m31-filter-page">
      <header data-mobile-header="primary">
        <button type="button" aria-label="返回" onClick={() => goBackOrFallback(navigate, resolveHomePath())}>
          <ArrowLeft size={20} strokeWidth={1.6} aria-hidden="true" />
        </button>
        <div>
          <h1 style={titleTextStyle}>搜索</h1>
          <p>按地区与身份查找Quenlo人物</p>
        </div>
      </header>

      <div className="filter-criteria">
        <section style={cardStyle}>
          <h2 style={sectionTitleStyle}>地区</h2>
          <TerritorySelector
            provinceCode={criteria.provinceCode}
            cityCode={criteria.cityCode}
            onProvinceCodeChange={choose('provinceCode')}
            onCityCodeChange={choose('cityCode')}
            onProvinceNameChange={setProvinceName}
            onCityNameChange={setCityName}
            provinceLabel="地区"
            cityLabel="地级市"
            provincePlaceholder="全部地区"
            cityPlaceholder="全部地级市"
            showCode={false}
            gridColumns="1fr"
            selectStyle={selectStyle}
          />
        </section>
        <section style={cardStyle}>
          <h2 style={sectionTitleStyle}>身份</h2>
          <label style={formLabelStyle}>
            身份
            <select
              style={selectStyle}
              value={criteria.identityGroup}
              onChange={(event) => choose('identityGroup')(event.target.value)}
            >
              <option value="">全部</option>
              {DISCOVERY_IDENTITY_GROUPS.map(({ key, label }) => (
                <option key={key} value={key}>
                  {label}
                </option>
              ))}
            </select>
          </label>
        </section>
      </div>

      <Results criteria={criteria} summary={criteriaSummary(criteria, provinceName, cityName)} />
    </main>
  );
}

/**
 * Shows the list, the progress, a failure and the empty text side by side, because they overlap:
 * people found earlier stay visible during a search. The empty text waits until there is neither a
 * search, nor a failure, nor a person.
 */
function Results({ criteria, summary }: { criteria: SearchCriteria; summary: string }) {
  const { isSearching, people, failure, reload } = usePersonSearch(criteria);
  // An empty list means two things: nobody matches, or nothing has been asked yet.
  const emptyText = hasCriterion(criteria) ? '当前条件下没有匹配人物。' : '请选择地区或身份开始搜索。';
  return (
    <section className="filter-results">
      <header>
        <div>
          <h2 style={sectionTitleStyle}>结果</h2>
          <p>{summary}</p>
        </div>
        <p role="status">{isSearching && '检索中...'}</p>
      </header>
      <ul aria-busy={isSearching}>
        {people.map((person) => (
          <li key={person.id}>
            <PersonRow person={person} />
          </li>
        ))}
      </ul>
      <PageNotice
        action={
          <button type="button" onClick={reload}>
            重新搜索
          </button>
        }
      >
        {failure}
      </PageNotice>
      {!isSearching && !failure && people.length === 0 && (
        <p className="filter-empty" style={emptyCardStyle}>
          {emptyText}
        </p>
      )}
    </section>
  );
}

function PersonRow({ person }: { person: DiscoveryPerson }) {
  const navigate = useNavigate();
  // Belongs to the row, which is keyed by the person's id. After a failed load the icon stays for
  // as long as the row is mounted, even if a later answer brings another picture address.
  const [hasAvatarFailed, setAvatarFailed] = useState(false);
  const { id, name, avatar, defaultTab } = person;

  function openPerson() {
    // An id that gives no path leaves the click without effect.
    const path = addressOrNull(() => profilePath(id));
    // Without a chapter no state is passed, rather than one with an empty tab.
    if (path) navigate(path, { state: defaultTab ? { activeTab: defaultTab } : undefined });
  }

  // The badge has two words: "tours" gives 旅行, and whatever else is not empty gives 专题.
  return (
    <button type="button" className="filter-person" style={cardStyle} onClick={openPerson}>
      <span className="filter-avatar">
        {avatar && !hasAvatarFailed ? (
          <img src={avatar} alt="" loading="lazy" onError={() => setAvatarFailed(true)} />
        ) : (
          <UserRound size={22} strokeWidth={1.4} aria-hidden="true" />
        )}
      </span>
      <span className="filter-person-text">
        <span className="filter-person-name">
          <strong>{name}</strong>
          {defaultTab && <span style={statusPillStyle('neutral')}>{defaultTab === 'tours' ? '旅行' : '专题'}</span>}
        </span>
        <small>{personSubtitle(person)}</small>
      </span>
      <ChevronRight size={18} strokeWidth={1.6} aria-hidden="true" />
    </button>
  );
}
