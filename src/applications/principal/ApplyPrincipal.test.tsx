import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, it } from 'vitest';
import { asApplicant, button, openForm, pictures, press } from '#testing/applicants.tsx';
import { ApplyPrincipal } from './ApplyPrincipal.tsx';

const SUBMITTED = '主理人申请已提交，请等待平台审核。';

it('applies again for a company, which signs no payout authorisation', async () => {
  const { alert, sent, keepDraft } = await asApplicant('returnedApplicant');
  await keepDraft('principal-content', { realName: '阿芳', cooperationBoundary: '  ', contentExperience: ' 三年 ' });
  await openForm(<ApplyPrincipal />);
  await press('企业／其他主体');
  await userEvent.type(screen.getByLabelText('主体法定名称'), '玉水文化有限公司');
  await userEvent.type(screen.getByLabelText('统一社会信用代码'), '91530100MA6K3T8W1D');
  await userEvent.click(screen.getByLabelText(/我确认Quenlo平台/));
  await press('提交申请');
  await waitFor(() => expect(alert.mock.calls).toEqual([[SUBMITTED]]));
  expect(sent()).toMatchObject([
    {
      applicationKind: 'PRINCIPAL_CONTENT',
      principalEntityType: 'COMPANY',
      companyName: '玉水文化有限公司',
      realName: '和丽芳',
      contentExperience: '三年',
      cooperationBoundary: '',
      agreementReadAcks: [
        { agreementCode: 'A05_PRINCIPAL_CONTENT_MGMT' },
        { agreementCode: 'A10_REVENUE_SETTLEMENT_TAX' },
      ],
    },
  ]);
});

it('sends a reused individual business as an individual, and a long list of evidence whole', async () => {
  const { alert, sent, onFile } = await asApplicant('returnedApplicant');
  const contentEvidenceUrls = [...'12345678'].map((name) => `https://files.example/${name}.png`);
  Object.assign(onFile('PRINCIPAL').materials, { contentEvidenceUrls });
  await openForm(<ApplyPrincipal />);
  await userEvent.upload(screen.getByLabelText('审核证据', { selector: 'input' }), pictures('ninth'));
  await screen.findByText('上传图片或视频（最多 6 份）');
  await press(/玉水口弦/);
  await waitFor(() => expect(screen.queryByText('正在读取协议…')).toBeNull());
  await press('提交申请');
  await waitFor(() => expect(alert.mock.calls).toEqual([[SUBMITTED]]));
  expect(sent()).toMatchObject([{ principalEntityType: 'INDIVIDUAL', companyName: null, contentEvidenceUrls }]);
});

it('shows the application under review although the user could not be read', async () => {
  const { api } = await asApplicant('waitingApplicant');
  api.faults.add({ path: '/auth/me', fail: { status: 500 } });
  await openForm(<ApplyPrincipal />);
  expect(screen.getByText('审核中')).toBeVisible();
  expect(button(/吴春兰/)).toHaveAttribute('aria-pressed', 'true');
  expect(screen.queryByRole('button', { name: /移除/ })).toBeNull();
});
