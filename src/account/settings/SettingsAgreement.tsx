/*
 * Draws an agreement that counts as open for as long as it is mounted, in the tone of the surface.
 */
import { isWebSiteMode } from '#platform/surface.ts';
import { AgreementDialog, type AgreementDialogProps } from '#ui/dialogs/AgreementDialog.tsx';

export function SettingsAgreement(props: Omit<AgreementDialogProps, 'open' | 'tone'>) {
  return <AgreementDialog {...props} open tone={isWebSiteMode() ? 'platform' : 'dark'} />;
}
