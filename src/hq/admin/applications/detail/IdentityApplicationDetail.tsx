/*
 * Renders one application from the layout chosen for its kind. layoutOf decides which fields,
 * invitation lines and galleries there are, and the component puts them in a fixed order:
 * retirement notice or entity gate, supplier prerequisites, fields, invitations, work order,
 * galleries. A retirement takes the notice in place of the gate, since no entity is verified for
 * it.
 */
import { isRetirementApplication } from '#hq/admin/applications/applicationRow.ts';
import type { QueuedApplication } from '#hq/admin/applications/queuedApplication.ts';
import { MediaGallery } from '#ui/console/Media.tsx';
import { ApplicationFields, DetailBlock } from './DetailBlock.tsx';
import { layoutOf } from './layouts.ts';
import { OperatingEntityGate } from './OperatingEntityGate.tsx';
import { SupplierOnboardingMaterials } from './SupplierOnboardingMaterials.tsx';

/** An application as it was submitted. Nothing here changes it. */
export function IdentityApplicationDetail({ application }: { application: QueuedApplication }) {
  // Layouts leave out the parts they do not use, and those are then not rendered. invitationLines
  // needs a default because its length is read below.
  const { prerequisites, fields, invitationLines = [], hasWorkOrder, galleries } = layoutOf(application);
  return (
    <>
      {isRetirementApplication(application) ? (
        <DetailBlock title="经营身份停用申请" tone="red">
          <p>
            本申请不需要经营主体核验。批准后只停止该身份的未来权限与未来分润资格；历史民宿、订单、协议、履约和结算记录全部保留，不会删除。
          </p>
        </DetailBlock>
      ) : (
        <OperatingEntityGate governance={application.operatingEntityGovernance} targetRole={application.targetRole} />
      )}
      {prerequisites && (
        <DetailBlock title="注册、基础协议与申请人实名前置" tone="blue">
          <ApplicationFields fields={prerequisites} />
        </DetailBlock>
      )}
      <ApplicationFields fields={fields} />
      {invitationLines.length > 0 && (
        <div className="console-inset">
          <strong>逐位邀请状态</strong>
          {invitationLines.map((line, index) => (
            <p key={index}>{line}</p>
          ))}
        </div>
      )}
      {hasWorkOrder && <SupplierOnboardingMaterials materials={application.materials} />}
      {galleries.length > 0 && (
        <div className="detail-galleries">
          {galleries.map(({ title, items, kind }) => (
            <div key={title}>
              <h3>{title}</h3>
              <MediaGallery items={items} kind={kind} />
            </div>
          ))}
        </div>
      )}
    </>
  );
}
