/*
 * Draws the form rows for the place shown with a work and the person it belongs to, plus the
 * spinner they share. Both rows read and write through the `Submitter` they are given; only the
 * busy flag of the position lookup is kept here. The location can be typed or filled in from the
 * device's GPS, and the person is picked from a list whose loading and failure states are shown in
 * its place.
 */
import { LoaderCircle, LocateFixed } from 'lucide-react';
import { useState } from 'react';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import { NO_TARGET_CHOSEN, NO_TARGETS } from './submitter.ts';
import type { Submitter } from './useSubmitter.ts';

/**
 * The lookup gives up after 8 seconds and accepts a cached position up to one minute old.
 */
const POSITION_WISHES = { enableHighAccuracy: true, timeout: 8000, maximumAge: 60_000 };

export function LocationField({ submitter: { location, setLocation } }: { submitter: Submitter }) {
  const [isLocating, setLocating] = useState(false);

  // Where geolocation is missing it returns before the busy flag is set. Otherwise both callbacks
  // must clear the flag, since the button stays disabled until one of them does.
  function locate() {
    if (!navigator.geolocation) return browserFeedback.alert('当前设备无法读取 GPS 位置。');
    setLocating(true);
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => {
        setLocating(false);
        // Replaces the whole field text: latitude 49.21567 and longitude 119.7 become `GPS
        // 49.2157, 119.7000`.
        setLocation(`GPS ${coords.latitude.toFixed(4)}, ${coords.longitude.toFixed(4)}`);
      },
      () => {
        setLocating(false);
        browserFeedback.alert('没有取得当前位置，请手动填写展示位置。');
      },
      POSITION_WISHES,
    );
  }

  return (
    <div className="publish-row">
      <label className="publish-label" htmlFor="publish-location">
        展示位置
      </label>
      <div className="publish-location">
        <input
          id="publish-location"
          className="paper-input"
          placeholder="显示在 Feed 左上角，例如：锡尼河草原"
          value={location}
          onChange={(event) => setLocation(event.target.value)}
        />
        <button type="button" className="paper-button" disabled={isLocating} onClick={locate}>
          {isLocating ? <Spinner /> : <LocateFixed size={16} aria-hidden="true" />}
          GPS
        </button>
      </div>
      <p className="publish-hint">
        这里只决定作品左上角展示文字；作者的地域围栏和未来经营区域由平台在身份资料审核中认定，不在注册时强制填写。
      </p>
    </div>
  );
}

export const Spinner = () => <LoaderCircle className="publish-spinner" size={16} aria-hidden="true" />;

export function TargetField({ submitter }: { submitter: Submitter }) {
  return (
    <fieldset className="publish-row">
      <legend className="publish-label">素材对应人物</legend>
      <TargetChoice submitter={submitter} />
    </fieldset>
  );
}

/**
 * Loading and failure are ruled out first, because `targets.data` is read without a check after
 * them. The empty option exists only while no target is set, so a choice can be changed here but
 * not cleared.
 */
function TargetChoice({ submitter: { targets, target, pickTarget, isOwnWork } }: { submitter: Submitter }) {
  if (targets.status === 'loading') {
    return (
      <p className="publish-hint is-busy" role="status">
        <Spinner />
        正在读取绑定人物...
      </p>
    );
  }
  if (targets.status === 'failed') {
    const retry = (
      <button type="button" onClick={() => targets.reload()}>
        重新加载
      </button>
    );
    return <PageNotice action={retry}>{targets.message}</PageNotice>;
  }
  if (targets.data.length === 0) return <p className="publish-hint">{NO_TARGETS}</p>;
  return (
    <>
      <select
        className="paper-input"
        aria-label="素材对应人物"
        value={target?.id ?? ''}
        onChange={(event) => pickTarget(event.target.value)}
      >
        {!target && <option value="">请选择</option>}
        {targets.data.map(({ id, name, relationType }) => (
          <option key={id} value={id}>
            {relationType === 'SELF' ? `${name}（本人）` : name}
          </option>
        ))}
      </select>
      <p className="publish-hint">
        {isOwnWork
          ? '提交本人视频或图文素材，进入平台审核。'
          : target
            ? `上传${target.name || '所选'}人物已获合规授权的素材，供平台采编审核。`
            : NO_TARGET_CHOSEN}
      </p>
    </>
  );
}
