/*
 * Lays out the qualification form: the shared licence, the merchant and contact sections, then one
 * section for each category that the chosen scopes call for. The parent holds the record, and the
 * sections change it through `editing`. One recognition state serves the licence slot and the
 * merchant section alike, so the status line under the licence appears only when the status is of
 * the licence's kind. Picked licence pages go to the recognition, and what it reads is written
 * into the record before the parent hears of it.
 */
import { ApplicationSection } from '#applications/frame/ApplicationPage.tsx';
import type { TerritoryValues } from '#applications/frame/territory.ts';
import type { OnboardingContent } from '#applications/supplier/onboardingContent.ts';
import { isStoredFileUrl } from '#applications/supplier/qualifications/storedPages.ts';
import { applyBusinessLicenceFacts } from '#applications/supplier/recognition/licencePrefill.ts';
import { type LicenceFacts, parseBusinessLicenceText } from '#applications/supplier/recognition/licenceText.ts';
import { RecognitionLine } from '#applications/supplier/recognition/RecognitionLine.tsx';
import { type PickedPage, type Reading, useRecognition } from '#applications/supplier/recognition/useRecognition.ts';
import { qualificationCategoriesForScopes, SHARED_BUSINESS_LICENSE_KEY } from '#core/suppliers/businessScopes.ts';
import { CategoryQualificationSection } from './CategoryQualificationSection.tsx';
import { ContactSection } from './ContactSection.tsx';
import { documentSlot, type IntakeEditing } from './intakeEditing.ts';
import { MerchantSection } from './MerchantSection.tsx';
import { QualificationUploadSlot } from './QualificationUploadSlot.tsx';
import './supplierQualificationForm.css';

export interface SupplierQualificationFormProps extends IntakeEditing {
  businessScopes: readonly string[];
  relationshipType: string;
  onboardingContent: OnboardingContent;
  /** Without it, the business address isn't filled in by itself. */
  territory?: TerritoryValues;
  /**
   * Called after the reading was applied to the record, and not at all when the recognition gives
   * nothing.
   */
  onBusinessLicenseFacts: (reading: Reading<LicenceFacts>) => void;
}

/** The documents and facts that the chosen scopes ask for. */
export function SupplierQualificationForm({
  businessScopes,
  relationshipType,
  onboardingContent,
  territory,
  onBusinessLicenseFacts,
  ...editing
}: SupplierQualificationFormProps) {
  const recognition = useRecognition();
  const categories = qualificationCategoriesForScopes(businessScopes);

  async function readLicence(pages: PickedPage[]) {
    const reading = await recognition.recognizeWithStatus(pages, 'BUSINESS_LICENSE', parseBusinessLicenceText);
    // With no reading the record stays untouched, so what the user typed by hand is kept.
    if (!reading) return;
    // Recognition takes a while, so the facts are applied to the record as it is by then, not to
    // the one this render holds.
    editing.onChange((intake) => applyBusinessLicenceFacts(intake, reading));
    onBusinessLicenseFacts(reading);
  }

  // One shared key holds the licence, so it is uploaded once however many categories are chosen.
  // With an empty page list, `every` in the note below is true as well: a registration number
  // without any licence page is put down to the platform's file.
  const licence = documentSlot(editing, SHARED_BUSINESS_LICENSE_KEY);
  return (
    <>
      <ApplicationSection
        title="入驻资质"
        hint={onboardingContent.qualificationIntro || '一次提交平台入驻所需的主体、类目和经办关系材料。'}
      >
        <QualificationUploadSlot
          {...licence}
          label="营业执照（所选类目共用）"
          help="已有执照自动复用；首次上传图片后，系统在本机识别主体名称、统一代码、法人、地址和有效期并预填，您只需核对。"
          onFilesSelected={readLicence}
        />
        {recognition.status?.kind === 'BUSINESS_LICENSE' && <RecognitionLine {...recognition.status} />}
        {editing.value.commonGovernance.businessLicenseRegistrationNo && (
          <p className="application-note">
            统一社会信用代码已从{licence.value.every(isStoredFileUrl) ? '平台已有档案' : '营业执照'}带入，无需再次填写。
          </p>
        )}
      </ApplicationSection>
      <MerchantSection editing={editing} recognition={recognition} territory={territory} />
      <ContactSection editing={editing} isAgent={relationshipType === 'AUTHORIZED_AGENT'} />
      {categories.map((category, index) => (
        <CategoryQualificationSection
          key={category}
          editing={editing}
          category={category}
          scopes={businessScopes}
          isFirst={index === 0}
          travelHelp={onboardingContent.travelQualificationHelp}
        />
      ))}
    </>
  );
}
