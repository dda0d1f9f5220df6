/*
 * Gives the version as text: a constant on the web, and in a native shell a waiting text until
 * Capacitor has answered.
 */
import { useEffect, useState } from 'react';
import { isNativeAndroid, isNativePlatform } from '#platform/nativeBridge.ts';

const APP_VERSION = '1.4';
const UNAVAILABLE = '版本信息暂不可用';

async function askShell(): Promise<string> {
  // Imported on demand, so the web never loads it. A failure here ends in the unavailable text
  // too.
  const { App } = await import('@capacitor/app');
  const { version, build } = await App.getInfo();
  if (!version || !build) return UNAVAILABLE;
  return isNativeAndroid() ? `Android v${version}（${build}）` : `iOS v${version}（Build${build}）`;
}

export function useVersionLabel(): string {
  const [label, setLabel] = useState(() => (isNativePlatform() ? '正在读取版本…' : `v${APP_VERSION} · Web`));
  useEffect(() => {
    if (isNativePlatform()) askShell().then(setLabel, () => setLabel(UNAVAILABLE));
  }, []);
  return label;
}
