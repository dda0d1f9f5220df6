/*
 * Lists the settings panels in two arrangements, each built from the copy passed in so that
 * translated labels follow the language, and fixes the order of the sections. The key types are
 * derived from these lists, so changing an entry also changes which keys the compiler accepts.
 */
import { Bell, Info, LockKeyhole, LogOut, MapPin, ShieldCheck, UserRound } from 'lucide-react';
import type { CopyCatalogue } from '#ui/i18n/copyCatalogue.ts';

type Words = CopyCatalogue['settings'];

export const settingsPanels = (words: Words) =>
  [
    { key: 'profile', label: '个人资料', icon: UserRound },
    { key: 'security', label: words.securitySection, icon: LockKeyhole },
    { key: 'address', label: words.shippingAddressLabel, icon: MapPin },
    { key: 'notifications', label: '通知设置', icon: Bell },
    { key: 'privacy', label: words.complianceSection, icon: ShieldCheck },
    { key: 'about', label: words.aboutSection, icon: Info },
    { key: 'danger', label: '退出与账号注销', icon: LogOut },
  ] as const;

/**
 * Has an overview that is no section, and leaves out payout and danger.
 */
export const settingsCategories = (words: Words) =>
  [
    { key: 'overview', label: '设置概览' },
    { key: 'profile', label: words.profileSection },
    { key: 'address', label: words.addressBookTitle },
    { key: 'notifications', label: words.notificationSection },
    { key: 'security', label: words.securitySection },
    { key: 'privacy', label: words.complianceSection },
    { key: 'about', label: words.aboutSection },
  ] as const;

/**
 * A key added here becomes a required member of sections in SettingsLayoutProps. payout has no
 * entry in either list above.
 */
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
export type CategoryKey = ReturnType<typeof settingsCategories>[number]['key'];
