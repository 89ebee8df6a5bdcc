import type { NoticeService } from './notice';

/** A page that plays sound goes on by itself. */
export const loadNoticeService = async (): Promise<NoticeService | null> => null;
