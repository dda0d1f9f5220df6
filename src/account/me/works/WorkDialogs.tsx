/*
 * Puts the capture flow, the viewer and the editor over the page, each according to state held in
 * works. The layout picks one editor component, which serves both a new draft inside the capture
 * flow and the editing of an existing work.
 */
import type { MeLayout } from '#account/me/sections.ts';
import type { Viewer } from '#account/me/viewer.ts';
import { lazyOverlay } from '#core/lazyScreen.tsx';
import { mediaOf } from './myWork.ts';
import type { MyWorks } from './useMyWorks.ts';
import { WebWorkEditor } from './WebWorkEditor.tsx';
import { WorkForm } from './WorkForm.tsx';
import { WorkViewer } from './WorkViewer.tsx';

/**
 * Loaded through a dynamic import; the string has to match the name that module exports.
 */
const WorkCapture = lazyOverlay(() => import('./capture/WorkCapture.tsx'), 'WorkCapture');

/**
 * Both take WorkEditorProps, so they can stand in for each other.
 */
const EDITORS = { mobile: WorkForm, web: WebWorkEditor };

/** All that the page lays over itself for one work. What opens later lies on top. */
export function WorkDialogs({ works, viewer, layout }: { works: MyWorks; viewer: Viewer; layout: MeLayout }) {
  const { fullscreenWork, editing } = works;
  const Editor = EDITORS[layout];
  // A published work goes to the front of the list. The editor gets separate handlers for closing
  // and cancelling, so its onCancel default doesn't apply here.
  return (
    <>
      {works.showWorkUpload && viewer.canSubmitPgcContent && (
        <WorkCapture
          user={viewer.user}
          Editor={Editor}
          onPublished={(work) => works.list.change((others) => [work, ...others])}
          onClose={() => works.setShowWorkUpload(false)}
        />
      )}
      {fullscreenWork && <WorkViewer work={fullscreenWork} works={works} viewer={viewer} />}
      {editing && (
        <Editor
          mode="edit"
          media={mediaOf(editing.work)}
          texts={editing.texts}
          isPending={works.isSaving}
          onChange={works.changeTexts}
          onConfirm={() => works.save(editing)}
          onClose={works.closeEdit}
          onCancel={works.cancelEdit}
        />
      )}
    </>
  );
}
