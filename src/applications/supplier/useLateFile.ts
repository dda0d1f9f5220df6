import { useServerData } from '#core/data/useServerData.ts';

/** Trying again can't help after a deployment has removed the file, nor in a browser that remembers a failed import. */
const failure = '网络请求故障。如重试无效，请先保存草稿，再重新打开应用或刷新页面。';

/** A file of the build that the form fetches late. Not as a lazy screen, whose reload after a failure would lose all typing. */
export const useLateFile = <T extends object>(load: () => Promise<T>, enabled = true) =>
  useServerData([], load, { enabled, failure });
