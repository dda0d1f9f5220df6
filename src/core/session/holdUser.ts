import { WordedError } from '#core/WordedError.ts';
import { currentUserId } from './ownState.ts';

/**
 * For a write that takes several requests: it may go on after a sign-out, and each is sent for whoever is signed in by
 * then. What this returns is called before every further one, and throws unless that is still the person of now.
 */
export function holdUser(): () => void {
  const userId = currentUserId();
  return () => {
    if (currentUserId() !== userId) throw new WordedError('提交期间退出了登录。');
  };
}
