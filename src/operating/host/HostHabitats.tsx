/*
 * Loads the host's console and lays out its header, notices, panels and sections. Until the first
 * load is through there is only a spinner, or the header with the failure and a retry; after that
 * the workbench stays and a failed reload is shown above the data it still has. The workbench
 * takes its state, its drafts and its action runner from one hook and hands them down, the runner
 * through context. Only the chosen section is mounted, so drafts and running room actions are held
 * above the sections and survive a change between them.
 */
import { ArrowLeft, Clapperboard, RotateCw } from 'lucide-react';
import { type ReactNode, useRef } from 'react';
import { useNavigate } from 'react-router';
import { useServerData } from '#core/data/useServerData.ts';
import { goBackOrFallback } from '#core/navigation.ts';
import { holdsTyped } from '#core/session/useTyped.ts';
import { useEntryChoice } from '#core/useEntryChoice.ts';
import { useIsShown } from '#core/useIsShown.ts';
import { ActionsContext } from '#ui/console/actions.tsx';
import { ConsoleButton, ConsoleChoice } from '#ui/console/ConsoleControls.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';
import { BindingInvitationsPanel } from './binding/BindingInvitationsPanel.tsx';
import { HostOperatingModePanel } from './binding/HostOperatingModePanel.tsx';
import { HabitatCopySlotsPanel } from './copy/HabitatCopySlotsPanel.tsx';
import { HabitatFactsPanel } from './facts/HabitatFactsPanel.tsx';
import { FrontCheckPanel, RegionalHabitatsPanel } from './front/frontPanels.tsx';
import { type LoadedConsole, loadHostConsole } from './hostActions.ts';
import { HabitatListingImagesPanel } from './images/HabitatListingImagesPanel.tsx';
import { buildHabitatListingPrompt } from './prompt/buildHabitatListingPrompt.ts';
import { ListingPromptPanel } from './prompt/ListingPromptPanel.tsx';
import { HostPublicationPanel } from './publication/HostPublicationPanel.tsx';
import { RoomStatePanel } from './rooms/RoomStatePanel.tsx';
import { useHostConsole } from './useHostConsole.ts';
import './hostConsole.css';

/**
 * Each value is compared by hand in the workbench below. One without a branch there would show an
 * empty section.
 */
const TABS = [
  { value: 'facts', label: '基础事实' },
  { value: 'copy', label: '成品文案' },
  { value: 'images', label: '上架图片' },
  { value: 'rooms', label: '房态管理' },
];

/**
 * Taken from the tabs, so a new tab is at once a permitted choice. Built outside the component,
 * the array stays the same from render to render.
 */
const TAB_NAMES = TABS.map(({ value }) => value);

const SUBTITLES = {
  managed: '即使Tavrin已绑定主理人，绑定也只影响协议与分润；民宿事实、成品文案、图片、房态、入住退房仍由当前账号管理。',
  independent: '这里是Tavrin独立经营时的民宿入口，用来管理事实、成品文案、图片与房态。',
};

export function HostHabitats() {
  const source = useServerData([], loadHostConsole, { failure: '读取民宿经营面失败' });
  const retry = (
    <ConsoleButton icon={RotateCw} onClick={source.reload}>
      重试
    </ConsoleButton>
  );
  // Without a message this is falsy and draws nothing. It is used both for a failed first load and
  // for a failed reload beside data that is still shown.
  const loadFailure = source.message && (
    <ConsoleNotice tone="red" action={retry}>
      {source.message}
    </ConsoleNotice>
  );

  return (
    <main className="host-console console-surface">
      {source.status === 'loading' && (
        <p className="console-loading" role="status">
          <span className="console-spinner" />
          正在展开民宿控台...
        </p>
      )}
      {source.status === 'failed' && <HostConsoleTop>{loadFailure}</HostConsoleTop>}
      {source.status === 'ready' && (
        <HostWorkbench loaded={source.data} reload={source.reload} loadFailure={loadFailure} />
      )}
    </main>
  );
}

/** The header, and under it the notices: they stay in view, as the pressed button may be far down the page. */
function HostConsoleTop({ subtitle, children }: { subtitle?: string; children: ReactNode }) {
  // The header has its own component because it is also drawn when no console could be loaded,
  // then without a subtitle.
  const navigate = useNavigate();
  return (
    <div className="host-top">
      <header>
        <button type="button" className="host-back" aria-label="返回" onClick={() => goBackOrFallback(navigate)}>
          <ArrowLeft size={20} aria-hidden />
        </button>
        <h1>民宿控台</h1>
        <p>{subtitle}</p>
        <ConsoleButton icon={Clapperboard} onClick={() => navigate('/guest/publish?from=host-habitats')}>
          素材
        </ConsoleButton>
      </header>
      <div className="host-notices">{children}</div>
    </div>
  );
}

interface HostWorkbenchProps {
  loaded: LoadedConsole;
  reload: () => Promise<unknown>;
  /**
   * Empty unless the latest load left a message; the older data in loaded stays usable beside it.
   */
  loadFailure: ReactNode;
}

/**
 * Mounted only once data is there, so the hook can count on a loaded console.
 */
function HostWorkbench({ loaded, reload, loadFailure }: HostWorkbenchProps) {
  const { state, runner, facts, copy, rooms, runningRoomAction, runRoomAction, holdsUnsaved } = useHostConsole(
    loaded,
    reload,
  );
  const [activeTab, setActiveTab] = useEntryChoice('hostSection', TAB_NAMES, 'facts');
  const isShown = useIsShown();
  // Creating a stay takes a while, and the callback that runs afterwards belongs to an older
  // render. If the host has gone from facts to images meanwhile, activeTab in that callback still
  // says facts, while this ref says images.
  const latestTab = useRef(activeTab);
  latestTab.current = activeTab;
  const { habitat, managementState } = state;
  const { notice } = runner;
  const tabBar = useRef<HTMLDivElement>(null);

  // Runs when the facts panel reports a created stay. Typing that began during the save also stops
  // it, since moving on would take the form away.
  function goOnToCopy() {
    // Nor is anybody taken from another page, or from what they still type.
    if (!isShown.current || holdsTyped('stay facts', '')) return;
    // Who has chosen another section while the stay was being created stays there.
    if (latestTab.current === 'facts') void setActiveTab('copy');
    // Done in whichever section the host is now, as the form may have left them far down the page.
    tabBar.current?.scrollIntoView();
    // Scrolling has just been done, so focus must not scroll a second time. The first tab gets it,
    // whichever one is chosen.
    tabBar.current?.querySelector('button')?.focus({ preventScroll: true });
  }

  // The prompt is built from the drafts, so it includes what is not saved yet. The front check
  // needs a stay and is left out before one exists; its place falls back to the location in the
  // draft when no village is bound. Each section gets its own permission, as a host may manage one
  // and not another.
  return (
    <ActionsContext value={runner}>
      <HostConsoleTop subtitle={state.user.isStorefrontManaged ? SUBTITLES.managed : SUBTITLES.independent}>
        {notice && (
          <ConsoleNotice
            tone={notice.tone}
            action={<ConsoleButton onClick={() => runner.tell(null)}>知道了</ConsoleButton>}
          >
            {notice.text}
          </ConsoleNotice>
        )}
        {loadFailure}
      </HostConsoleTop>
      <div className="host-columns">
        <div>
          <HostOperatingModePanel state={state} />
          <BindingInvitationsPanel
            summary={state.bindingAgreementSummary}
            invitations={state.pendingBindingInvitations}
          />
          <HostPublicationPanel state={state} holdsUnsaved={holdsUnsaved} />
        </div>
        <div>
          <ListingPromptPanel prompt={buildHabitatListingPrompt(facts.values, copy.values, state)} />
          <div ref={tabBar}>
            <ConsoleChoice label="民宿分区" options={TABS} value={activeTab} onChange={setActiveTab} />
          </div>
          {activeTab === 'facts' && <HabitatFactsPanel state={state} facts={facts} onCreated={goOnToCopy} />}
          {activeTab === 'copy' && (
            <HabitatCopySlotsPanel habitat={habitat} copy={copy} canEdit={managementState.canManageFacts} />
          )}
          {activeTab === 'images' && (
            <HabitatListingImagesPanel habitat={habitat} canManageImages={managementState.canManageImages} />
          )}
          {activeTab === 'rooms' && (
            <RoomStatePanel
              habitat={habitat}
              canManageRoomState={managementState.canManageRoomState}
              rooms={rooms}
              running={runningRoomAction}
              onAction={runRoomAction}
              facts={facts}
            />
          )}
          {habitat && (
            <FrontCheckPanel habitat={habitat} place={managementState.village.name || facts.values.locationLabel} />
          )}
          <RegionalHabitatsPanel regionalHabitats={state.regionalHabitats} />
        </div>
      </div>
    </ActionsContext>
  );
}
