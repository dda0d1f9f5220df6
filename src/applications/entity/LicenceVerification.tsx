/*
 * Starts the check of a business by its electronic licence and shows how far it has got. The hook
 * reads whether the check is available, opens the provider's page and remembers the round in which
 * that was done; the component draws what the hook returns. As the state belongs to whoever calls
 * the hook, it outlasts the box when that is taken off the page and drawn again.
 */
import { LoaderCircle } from 'lucide-react';
import { useState } from 'react';
import { providerPage } from '#core/address.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { openOnceKnown } from '#ui/browser/openOnceKnown.ts';
import { ENTITY_READ_FAILURE } from './entityChoice.ts';
import { loadVerificationCapability, startEntityLicenceVerification } from './operatingEntity.ts';
import type { OperatingEntitySettlement } from './operatingEntitySettlement.ts';

/** What was started belongs to one `round`: a new one knows nothing of it. */
export function useLicenceVerification(round: number, enabled: boolean) {
  const capability = useServerData([], loadVerificationCapability, { enabled });
  // Undefined until the first success, so that not even round 0 counts as started before it.
  const [startedRound, setStartedRound] = useState<number>();
  // openOnceKnown is given the pending address, not a finished one, because browsers may block a
  // window that is opened only after a request was awaited.
  const start = useWrite(
    (business: OperatingEntitySettlement) =>
      openOnceKnown(async () => providerPage((await startEntityLicenceVerification(business)).authorizationUrl)),
    {
      // The failure is looked up below under the same key, so one from round 0 isn't shown in
      // round 1.
      key: () => String(round),
      failure: '电子营业执照核验发起失败',
      onSuccess: () => setStartedRound(round),
    },
  );
  return {
    isReady: capability.data?.ready ?? false,
    blockers: capability.status === 'failed' ? [ENTITY_READ_FAILURE] : (capability.data?.blockers ?? []),
    isStarting: start.isPending,
    isStarted: startedRound === round,
    failure: start.failureOf(String(round))?.message,
    start: start.submit,
  };
}

type LicenceVerificationProps = ReturnType<typeof useLicenceVerification> & {
  business: OperatingEntitySettlement;
  disabled: boolean;
  /** Without it, headquarters can't approve. */
  isRequired: boolean;
};

/**
 * When the check isn't available, the blockers stand in the button's place, and an empty list
 * gives the sentence about review by materials. A failed start leaves the button there for another
 * try.
 */
export function LicenceVerification({ business, disabled, isRequired, ...verification }: LicenceVerificationProps) {
  const { isReady, blockers, isStarting, isStarted, failure, start } = verification;
  return (
    <div className="entity-box">
      <strong>主体与经办关系核验</strong>
      <p>
        营业执照原件随入驻表提交；法定代表人、经营者或经授权办理人的关系由平台审核。电子营业执照能力可用时可直接完成权威核验。
      </p>
      {isReady && isRequired && <p>请尽早完成核验，最好在提交之前：主体未经核验，平台无法通过申请。</p>}
      {isReady ? (
        <button
          type="button"
          className="paper-button"
          disabled={disabled || isStarting}
          onClick={() => start(business)}
        >
          {isStarting && <LoaderCircle size={16} aria-hidden />}
          {isStarted ? '重新打开核验' : '开始电子营业执照核验'}
        </button>
      ) : (
        <p>{blockers.join('；') || '当前按平台材料审核'}。</p>
      )}
      {isStarted && <p role="status">核验已发起，请在官方页面完成授权。</p>}
      {failure && <p role="alert">{failure}</p>}
    </div>
  );
}
