/*
 * Seeds invitations between principals and hosts, at stages from an unanswered invitation to one
 * in effect. Each entry starts from the defaults in invitation and states only what differs. The
 * hosts named here all hold an active HOST agreement in OPERATING_AGREEMENTS.
 */
import type { BindingInvitation } from '../../records/agreements/bindingInvitations.ts';
import { daysAgo } from '../daysAgo.ts';

/**
 * The facts are spread last and so override any default: songyang becomes binding-songyang with
 * slotIndex 2, but keeps the default principal, host and profit split.
 */
const invitation = (
  id: string,
  status: BindingInvitation['status'],
  villageName: string,
  facts: Partial<BindingInvitation>,
): BindingInvitation => ({
  id: `binding-${id}`,
  principalId: 'shen-zhiyuan',
  hostId: 'user-invited-host',
  villageName,
  investmentModeLabel: '各自投入，共同经营',
  profitSplitLabel: 'Tavrin 70% / 主理人 30%',
  slotIndex: 1,
  status,
  createdAt: daysAgo(3),
  ...facts,
});

/**
 * Shared by the three muchang entries, which belong to one application in one village: slots 1, 2
 * and 3, each with its own host and status. The first takes slot 1 from the default.
 */
const OF_ROUTE_APPLICANT = {
  principalId: 'user-applicant-route',
  applicationId: 'application-user-applicant-route-principal',
  createdAt: daysAgo(12),
};

export const BINDING_INVITATIONS = [
  invitation('songyang', 'PENDING_HOST_CONFIRMATION', '松阳茶山蜂巢', { slotIndex: 2 }),
  invitation('ouyuan', 'HOST_ACCEPTED_PENDING_HQ', '瓯江源蜂巢', {
    principalId: 'chen-chaosheng',
    applicationId: 'application-batch-answered',
    createdAt: daysAgo(9),
  }),
  invitation('gucun', 'PENDING_FORMAL_SIGN', '古村驿道蜂巢', {
    applicationId: 'application-batch-signing',
    slotIndex: 3,
    createdAt: daysAgo(16),
  }),
  invitation('chaozhou', 'HOST_REJECTED', '韩江厝边蜂巢', {
    principalId: 'chen-chaosheng',
    profitSplitLabel: 'Tavrin 55% / 主理人 45%',
    createdAt: daysAgo(45),
  }),
  invitation('titian', 'EFFECTIVE', '云上梯田蜂巢', {
    hostId: 'li-zhema',
    createdAt: daysAgo(150),
    hostSignedAt: daysAgo(140),
  }),
  invitation('haisi', 'PENDING_FORMAL_SIGN', '海丝古厝蜂巢', {
    principalId: 'chen-chaosheng',
    hostId: 'huang-azan',
    applicationId: 'application-batch-signed',
    createdAt: daysAgo(21),
    hostSignedAt: daysAgo(2),
  }),
  invitation('muchang-1', 'HOST_ACCEPTED_PENDING_HQ', '北方牧场蜂巢', { ...OF_ROUTE_APPLICANT, hostId: 'nuomin' }),
  invitation('muchang-2', 'PENDING_HOST_CONFIRMATION', '北方牧场蜂巢', {
    ...OF_ROUTE_APPLICANT,
    hostId: 'yeerlan',
    slotIndex: 2,
  }),
  invitation('muchang-3', 'HOST_REJECTED', '北方牧场蜂巢', {
    ...OF_ROUTE_APPLICANT,
    hostId: 'zeren-yangcuo',
    slotIndex: 3,
  }),
];
