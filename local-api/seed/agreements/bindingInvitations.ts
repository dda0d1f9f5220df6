import type { BindingInvitation } from '../../records/agreements/bindingInvitations.ts';
import { daysAgo } from '../daysAgo.ts';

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

export const BINDING_INVITATIONS = [
  invitation('songyang', 'PENDING_HOST_CONFIRMATION', '松阳茶山蜂巢', { slotIndex: 2 }),
  invitation('ouyuan', 'HOST_ACCEPTED_PENDING_HQ', '瓯江源蜂巢', {
    principalId: 'chen-chaosheng',
    createdAt: daysAgo(9),
  }),
  invitation('gucun', 'PENDING_FORMAL_SIGN', '古村驿道蜂巢', { slotIndex: 3, createdAt: daysAgo(16) }),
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
];
