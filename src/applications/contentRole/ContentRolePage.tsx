/*
 * Lays out the page of a content role application: the caller's sections come in as children,
 * followed by the entity picker and the panel of agreements. It keeps no state of its own; what it
 * shows comes from the form object that useContentRoleForm returns, and a submission goes back to
 * that object's `submit`.
 */
import type { ComponentProps } from 'react';
import { YeepayOperatingEntityFields } from '#applications/entity/YeepayOperatingEntityFields.tsx';
import { AgreementConfirmationPanel } from '#applications/frame/AgreementConfirmationPanel.tsx';
import { ApplicationPage, ApplicationSection } from '#applications/frame/ApplicationPage.tsx';
import type { ContentRoleValues } from './contentRole.ts';
import type { useContentRoleForm } from './useContentRoleForm.ts';

type PageProps = ComponentProps<typeof ApplicationPage>;
type FormState = ReturnType<typeof useContentRoleForm<ContentRoleValues>>;

/**
 * `isLocked` and `onSubmit` are left out of the page's props because both are taken from `form`,
 * so a caller can't pass a lock that differs from the one the agreement panel follows.
 */
interface ContentRolePageProps extends Omit<PageProps, 'isLocked' | 'onSubmit'> {
  form: PageProps['form'] & Pick<FormState, 'agreements' | 'entityPicker' | 'isLocked' | 'submit'>;
  signing: Pick<ComponentProps<typeof AgreementConfirmationPanel>, 'hint' | 'eyebrow'>;
}

/** The role's own sections, then who is paid and what is signed. */
export function ContentRolePage({ form, signing, children, ...page }: ContentRolePageProps) {
  const { agreements, entityPicker, isLocked, submit } = form;
  return (
    <ApplicationPage {...page} form={form} isLocked={isLocked} onSubmit={submit}>
      {children}
      <ApplicationSection>
        <YeepayOperatingEntityFields {...entityPicker} />
      </ApplicationSection>
      <AgreementConfirmationPanel
        {...signing}
        agreements={agreements}
        title="申请与协议签署"
        tone="platform"
        disabled={isLocked}
      />
    </ApplicationPage>
  );
}
