import { Capacitor } from '@capacitor/core';

/** What the client asks of the app shells' bridge; anything may be missing or refuse to answer. */
export interface NativeBridge {
  isNativePlatform?: () => unknown;
  getPlatform?: () => unknown;
}

/** Raised on the window by the Android back button; a screen that cancels it takes the step itself. */
export const NATIVE_BACK_EVENT = 'brisel:native-back';

export const nativeBridge: NativeBridge = Capacitor;

export function isNativePlatform(bridge: NativeBridge | null | undefined = nativeBridge): boolean {
  try {
    return bridge?.isNativePlatform?.() === true;
  } catch {
    return false;
  }
}

export function nativePlatformName(bridge: NativeBridge | null | undefined = nativeBridge): string {
  try {
    return String(bridge?.getPlatform?.() ?? '');
  } catch {
    return '';
  }
}

export function isNativeAndroid(bridge: NativeBridge | null | undefined = nativeBridge): boolean {
  return isNativePlatform(bridge) && nativePlatformName(bridge) === 'android';
}
