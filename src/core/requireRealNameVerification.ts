import type { NavigateFunction } from 'react-router';
import { showAlert } from '#platform/showAlert.ts';
import { IDENTITY_PATH } from './navigation.ts';

/** Sends an unverified user to where verification starts; false is the result of what they wanted to do. */
export function requireRealNameVerification(
  navigate: NavigateFunction,
  purpose = '继续当前操作',
  target = IDENTITY_PATH,
): false {
  showAlert(`${purpose}前，请先完成三方实名认证。即将前往“设置”。`);
  navigate(target, { replace: true });
  return false;
}
