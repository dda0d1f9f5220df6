/*
 * Holds the admin console's menu and, under the same ids, the lazily loaded body that each entry
 * opens. The type of the ids is derived from the keys of the bodies, so a menu entry without a
 * body doesn't compile. The other direction goes unchecked: a body can be added and still be
 * missing from the menu.
 */
import {
  ClipboardCheck,
  Cpu,
  Eye,
  FileBadge,
  Hexagon,
  Layers,
  ScanSearch,
  ShieldAlert,
  Users,
  Wallet,
} from 'lucide-react';
import type { SectionBody } from '#hq/kit/SectionBodies.tsx';
import type { MenuEntry } from '#hq/kit/SideMenu.tsx';
import { lazyPart } from '#ui/form/lazyPart.tsx';

export const ADMIN_CONSOLE_SECTIONS: readonly MenuEntry<AdminSectionId>[] = [
  { id: 'overview', label: '天眼大盘', icon: Eye },
  { id: 'approvals', label: '审核队列', icon: ClipboardCheck },
  { id: 'users', label: '用户治理', icon: Users },
  { id: 'supplier-qualifications', label: '供应商资质', icon: FileBadge },
  { id: 'cluster', label: '蜂巢与地域', icon: Hexagon },
  { id: 'governance-batches', label: '治理批次', icon: Layers },
  { id: 'qc', label: '品控与巡查', icon: ScanSearch },
  { id: 'ai-agents', label: '运行矩阵', icon: Cpu },
  { id: 'finance', label: '财务与分账', icon: Wallet },
  { id: 'risk', label: '防飞单风控', icon: ShieldAlert },
];

/**
 * One object for several sections, so they also share one lazy component.
 */
const PLACEHOLDER = { Body: lazyPart(() => import('./ConsoleSectionPlaceholder.tsx'), 'ConsoleSectionPlaceholder') };

/**
 * `satisfies` checks the values but keeps the exact keys. Annotated as a `Record<string,
 * SectionBody>` instead, `AdminSectionId` would widen to `string`, and a mistyped menu id would
 * pass.
 */
export const SECTION_BODIES = {
  overview: { Body: lazyPart(() => import('./overview/OverviewSection.tsx'), 'OverviewSection') },
  approvals: { Body: lazyPart(() => import('./approvals/ApprovalsSection.tsx'), 'ApprovalsSection'), stays: true },
  users: { Body: lazyPart(() => import('./users/UsersSection.tsx'), 'UsersSection'), stays: true },
  'supplier-qualifications': {
    Body: lazyPart(() => import('./qualifications/SupplierQualificationReview.tsx'), 'SupplierQualificationReview'),
  },
  cluster: { Body: lazyPart(() => import('./cluster/ClusterSection.tsx'), 'ClusterSection'), stays: true },
  'governance-batches': { Body: lazyPart(() => import('./batches/GovernanceBatchPanel.tsx'), 'GovernanceBatchPanel') },
  qc: PLACEHOLDER,
  'ai-agents': { Body: lazyPart(() => import('./ai/AiAgentMatrixPanel.tsx'), 'AiAgentMatrixPanel') },
  finance: PLACEHOLDER,
  risk: PLACEHOLDER,
} satisfies Record<string, SectionBody>;

export type AdminSectionId = keyof typeof SECTION_BODIES;
