import { useCallback, useEffect, useRef, useState } from 'react';
import {
  type AgreementRequirement,
  loadMyRequirements,
  REQUIREMENTS_CHANGED_EVENT,
} from '#core/agreements/agreementRequirements.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { failureMessage } from '#core/api/types.ts';
import { isGateActive, isOpenRequirement } from './gateRules.ts';

export async function loadPendingRequirements(userId: string): Promise<AgreementRequirement[]> {
  const mine = await loadMyRequirements();
  return mine.filter((requirement) => isOpenRequirement(requirement, userId));
}

/** What one user still has to sign; read at once, and again whenever a screen announces a change. */
export function usePendingRequirements(userId: string) {
  const [isActive, setActive] = useState(false);
  const [isVerifying, setVerifying] = useState(false);
  const [requirements, setRequirements] = useState<AgreementRequirement[]>([]);
  const [error, setError] = useState('');
  const latestRun = useRef(0);

  const verify = useCallback(async () => {
    const run = ++latestRun.current;
    // An earlier run may still list what has been signed since.
    const isLatest = () => run === latestRun.current;
    setVerifying(true);
    try {
      const isOn = await dataOf(apiClient.get('/agreements/runtime', { skipCache: true }), isGateActive);
      if (!isLatest()) return;
      setActive(isOn);
      const open = isOn ? await loadPendingRequirements(userId) : [];
      if (!isLatest()) return;
      setRequirements(open);
      setError('');
    } catch (failure) {
      if (isLatest()) setError(failureMessage(failure, '协议确认状态读取失败，请重试。'));
    } finally {
      if (isLatest()) setVerifying(false);
    }
  }, [userId]);

  useEffect(() => {
    void verify();
    window.addEventListener(REQUIREMENTS_CHANGED_EVENT, verify);
    return () => {
      window.removeEventListener(REQUIREMENTS_CHANGED_EVENT, verify);
      latestRun.current++;
    };
  }, [verify]);

  return {
    /** A reading alone doesn't count: most people have nothing to sign, and no sheet may flash up for them. */
    needsAttention: isActive && (requirements.length > 0 || error !== ''),
    requirements,
    error,
    isVerifying,
    verify,
    /** Takes them off the list at once, so that they stay off when the next reading fails. */
    markSigned: (ids: readonly string[]) => setRequirements((listed) => listed.filter(({ id }) => !ids.includes(id))),
  };
}

export type PendingRequirements = ReturnType<typeof usePendingRequirements>;
