/*
 * Lists the reasons for a return and its deadline, and has the user confirm that each was dealt
 * with. The parent holds the confirmation, so a tick goes out through `onConfirm` and comes back
 * as `isConfirmed`.
 */
import type { MerchantRequiredAction } from '#applications/merchant/merchantProfiles.ts';
import { CheckField } from '#ui/form/fields.tsx';
import './providerReturn.css';

interface ProviderReturnProps {
  /** Of the confirmation. */
  path: string;
  action: MerchantRequiredAction;
  isConfirmed: boolean;
  onConfirm: (isConfirmed: boolean) => void;
  disabled: boolean;
}

/** Why the payment provider sent the data back, in its own words. */
export function ProviderReturn({
  path,
  action: { items, deadlineAt },
  isConfirmed,
  onConfirm,
  disabled,
}: ProviderReturnProps) {
  // Reasons are keyed by position, so two with the same text can stand side by side. Without any,
  // their heading goes too, but the confirmation is still asked for.
  return (
    <div className="provider-return">
      {items.length > 0 && (
        <>
          <strong>易宝本轮原始退回原因（完整保留）</strong>
          <ul>
            {items.map((item, index) => (
              <li key={index}>{item}</li>
            ))}
          </ul>
        </>
      )}
      <p>
        {deadlineAt
          ? `易宝返回截止时间：${deadlineAt}`
          : '易宝本次未返回明确截止时间，请尽快完成，并以易宝官方页面为准。'}
      </p>
      <CheckField
        path={path}
        label="我已逐项核对上述易宝原始原因，并完成本轮对应修改"
        value={isConfirmed}
        disabled={disabled}
        onChange={onConfirm}
      />
    </div>
  );
}
