/** What stands where a source has brought nothing yet: that is neither empty nor "not due". */
export const unreadText = ({ status }: { status: string }) => (status === 'loading' ? '正在读取…' : '未能读取，请刷新');
