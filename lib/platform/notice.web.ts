import type { NoticeService } from './notice';

/** A web page keeps playing sound without a notification. */
export const loadNoticeService = async (): Promise<NoticeService | null> => null;
