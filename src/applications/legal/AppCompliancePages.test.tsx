import { screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { AppPrivacyPolicy } from './AppCompliancePages.tsx';

test('the privacy page shows the published text, and no other when that fails', async () => {
  const { api } = startLocalApi();
  api.faults.add({ path: '/agreements/**', fail: { status: 503 }, once: true });
  const { unmount } = renderScreen(<AppPrivacyPolicy />);
  expect(await screen.findByRole('alert')).toHaveTextContent('正式正文加载失败：服务暂时不可用');
  expect(screen.getByRole('heading', { level: 2 })).toHaveTextContent('正式正文暂未载入');

  unmount();
  renderScreen(<AppPrivacyPolicy />);
  expect(await screen.findByRole('heading', { name: '特别提示' })).toBeInTheDocument();
});
