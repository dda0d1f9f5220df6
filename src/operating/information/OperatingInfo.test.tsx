/*
 * Tests the operating information at three levels: the pure function that builds items from raw
 * records, the hook that decides which sources to request, and the page that shows both items and
 * failures. The first needs no server; the others sign in to a local API with a demo account,
 * because the role decides what is asked.
 */
import { renderHook, screen, waitFor } from '@testing-library/react';
import { describe, expect, it } from 'vitest';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { OperatingInfo } from './OperatingInfo.tsx';
import { buildOperatingInfoItems } from './operatingInfo.ts';
import { useOperatingInfoSnapshot } from './useOperatingInfoSnapshot.ts';

/**
 * Returns the platform after the sign-in is done, so that tests can read its `requests` or add
 * faults before they render. Signing in has to come first, as the session store supplies the user.
 */
async function signedInAs(account: keyof typeof DEMO_ACCOUNTS) {
  const platform = startLocalApi();
  await platform.signIn(DEMO_ACCOUNTS[account].phone, DEMO_PASSWORD);
  return platform;
}

describe('the items', () => {
  // Each row holds the sources and the items expected from them. For example, five tickets of
  // which one is closed leave 4 in the body, but only the first three names are listed. An
  // approval from February for SUPPLIER also silences the ARTIST_HOST rejection from January,
  // while the undated PRINCIPAL rejection still shows.
  it.each([
    [
      { user: { capabilityLocks: { hostCommerce: true, open: { locked: false }, other: { reason: '欠费' } } } },
      [{ title: '供应商经营能力暂未开放' }, { title: '经营能力暂未开放', body: '欠费' }],
    ],
    [
      {
        user: {
          agreementChecklist: [
            { layer: 'base', status: 'READY_TO_SIGN' },
            { label: '合作协议', status: ' read_acked' },
            { status: 'ACTIVE' },
          ],
        },
      },
      [{ body: '合作协议当前为已阅读。', priority: 'info' }],
    ],
    [
      {
        roleApplications: [
          { targetRole: 'artist_host', status: 'PENDING', adminNotes: '补材料' },
          { status: 'APPROVED' },
        ],
      },
      [{ title: '供应商身份申请正在审核', detailLines: ['审核备注：补材料'] }],
    ],
    [
      {
        roleApplications: [
          { targetRole: 'ARTIST_HOST', status: 'REJECTED', updatedAt: '2026-01-01' },
          { targetRole: 'SUPPLIER', status: 'APPROVED', updatedAt: '2026-02-01' },
          { targetRole: 'PRINCIPAL', status: 'REJECTED' },
        ],
      },
      [{ title: '主理人身份申请未通过' }],
    ],
    [
      { supplierTickets: [{ status: 'closed' }, { subject: '甲' }, { ticketNo: 'T2' }, {}, { subject: '丁' }] },
      [{ body: '有 4 个服务工单仍在处理中。', detailLines: ['甲', 'T2', '服务工单'] }],
    ],
    [
      {
        operationsDashboard: {
          riskEvents: [{ resolvedAt: '2026-01-01' }, { status: 'DONE' }],
          travelRouteBookings: [{ workflowStage: 'AFTER_SALES_HOLD', route: { title: '线路' } }],
          travelHabitatBookings: [
            { workflowSummary: { stage: 'READY_FOR_FULFILLMENT' }, property: { name: '小院' } },
            { workflowSummary: { stage: 'COMPLETED' }, workflowStage: 'AFTER_SALES_HOLD' },
          ],
        },
      },
      [{ id: 'operations:bookings', detailLines: ['小院', '线路'] }],
    ],
  ])('of %j', (sources, items) => {
    // `toMatchObject` compares only the fields given, but the number and order of items must be
    // exact, so an unexpected extra item fails the case.
    expect(buildOperatingInfoItems(sources)).toMatchObject(items);
  });

  it('stand by attention, then by time, those without one last', () => {
    // FROZEN has the newest date and still comes last, as attention ranks before time. 'soon' is
    // no date, so that work follows the dated rejections. `updatedAt` beats `createdAt`: the work
    // made in January but revised in March precedes the one from February.
    const myWorks = [
      { id: 'waiting', status: 'FROZEN', updatedAt: '2026-09-09' },
      { id: 'timeless', status: 'REJECTED', updatedAt: 'soon' },
      { id: 'older', status: 'REJECTED', createdAt: '2026-02-01' },
      { id: 'revised', status: 'REJECTED', createdAt: '2026-01-01', updatedAt: '2026-03-01' },
    ];
    const ids = buildOperatingInfoItems({ myWorks }).map(({ id }) => id);
    expect(ids).toEqual(['work:revised', 'work:older', 'work:timeless', 'work:waiting']);
  });
});

// Account, hook options and the paths expected. Headquarters asks for nothing, nor does anyone
// when remote use is off; a host without options asks for works, applications and the dashboard.
it.each([
  ['headquarters', {}, []],
  ['supplier', { canUseRemote: false }, []],
  ['supplier', { noCommerceMode: true }, ['/role-applications/mine']],
  ['host', { summaryOnly: true, works: [] }, ['/role-applications/mine']],
  ['host', {}, ['/content/user/duan-ruoxi', '/role-applications/mine', '/me/operations/dashboard']],
] as const)('for %s with %j the snapshot asks %j', async (account, options, paths) => {
  const { requests } = await signedInAs(account);
  const { result } = renderHook(() => useOperatingInfoSnapshot({ user: useAuthStore.getState().user, ...options }));
  await waitFor(() => expect(result.current.loading).toBe(false));
  // Compares the full list, order included, so a needless request fails the test just as a missing
  // one does. It is read only once loading has ended.
  expect(requests).toEqual(paths.map((path) => `GET /api${path}`));
  expect(result.current.loadWarnings).toEqual([]);
});

it('names the sources that failed and shows the others', async () => {
  const { api } = await signedInAs('supplier');
  // Status 200 with `success: false` must count as a failure just like the 503 below; otherwise
  // the orders would seem to be merely empty.
  api.faults.add({ path: '/supplier/orders', fail: { status: 200, body: { success: false } } });
  api.faults.add({ path: '/role-applications/mine', fail: { status: 503 } });
  renderScreen(<OperatingInfo />);
  expect(await screen.findByText('部分信息暂时没有同步：身份申请、供应商订单')).toBeVisible();
  expect(await screen.findByRole('heading', { name: '有服务工单更新' })).toBeVisible();
  // The failed orders must not produce an item, while the tickets, which did load, still do.
  expect(screen.queryByText('有供应商服务信息待查看')).toBeNull();
});
