import { Bell, Info, LockKeyhole, LogOut, MapPin, ShieldCheck, UserRound } from 'lucide-react';

export const SETTINGS_PANELS = [
  { key: 'profile', label: '个人资料', icon: UserRound },
  { key: 'security', label: '账号安全', icon: LockKeyhole },
  { key: 'address', label: '收货地址', icon: MapPin },
  { key: 'notifications', label: '通知设置', icon: Bell },
  { key: 'privacy', label: '隐私与支持', icon: ShieldCheck },
  { key: 'about', label: '关于QuenloTavrin', icon: Info },
  { key: 'danger', label: '退出与账号注销', icon: LogOut },
] as const;

export const SETTINGS_CATEGORIES = [
  { key: 'overview', label: '设置概览' },
  { key: 'profile', label: '基础资料' },
  { key: 'address', label: '地址管理' },
  { key: 'notifications', label: '通知与提醒' },
  { key: 'security', label: '账号安全' },
  { key: 'privacy', label: '隐私与支持' },
  { key: 'about', label: '关于QuenloTavrin' },
] as const;

export const SETTINGS_SECTION_ORDER = [
  'profile',
  'security',
  'address',
  'payout',
  'notifications',
  'privacy',
  'about',
  'danger',
] as const;

export type SectionKey = (typeof SETTINGS_SECTION_ORDER)[number];
export type CategoryKey = (typeof SETTINGS_CATEGORIES)[number]['key'];
