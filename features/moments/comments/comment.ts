import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { MomentComment } from '@/shared/wire/social';

/** Keys of all queries with comments. */
export const COMMENT_LISTS = [APP_QUERY_KEYS.moments.comments(), APP_QUERY_KEYS.moments.replies()];

export const idOf = ({ _id, id }: MomentComment): string => _id || id || '';
export const authorIdOf = ({ userId, authorId }: MomentComment): string => userId || authorId || '';
export const nameOf = ({ user }: MomentComment): string => user?.displayName || user?.username || 'User';

/** Props that all comments of the sheet share. */
export interface CommentHandlers {
  viewerId: string | null;
  postAuthorId?: string;
  canModerate: boolean;
  onOpenProfile: (userId: string) => void;
  /** Gets the first comment of the thread, even if the user answers a reply. */
  onReply: (comment: MomentComment) => void;
  onDelete: (commentId: string) => void;
  onModeratorDelete: (commentId: string) => void;
}
