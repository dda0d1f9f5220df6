/*
 * Fills a console section that has no content of its own with an icon and a fixed text. It has to
 * be rendered under the console's context, since useAdminConsole throws without it.
 */
import { Construction, ScanSearch } from 'lucide-react';
import { useAdminConsole } from './adminConsole.ts';

export function ConsoleSectionPlaceholder() {
  const { dashboardStats } = useAdminConsole();
  const Icon = dashboardStats.status === 'loading' ? ScanSearch : Construction;
  return (
    <div className="admin-stand-in">
      <Icon size={64} strokeWidth={1.5} aria-hidden />
      <h2>该模块暂未进入本轮实现范围</h2>
      <p>当前已优先完成账号、内容、社交、审核与用户治理闭环。</p>
    </div>
  );
}
