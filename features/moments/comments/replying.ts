import type { MomentComment } from '@/shared/wire/social';

/** Everything said about moments. */
export const COMMENT_LISTS = [['post-comments'], ['comment-replies']] as const;

export const idOf = ({ _id, id }: MomentComment): string => _id || id || '';
export const authorIdOf = ({ userId, authorId }: MomentComment): string => userId || authorId || '';
export const nameOf = ({ user }: MomentComment): string => user?.displayName || user?.username || 'User';

/** What the rows of one sheet share. */
export interface CommentHandlers {
  viewerId: string | null;
  postAuthorId?: string;
  canModerate: boolean;
  onOpenProfile: (userId: string) => void;
  /** Takes the first comment of the thread. */
  onReply: (comment: MomentComment) => void;
  onDelete: (commentId: string) => void;
  onModeratorDelete: (commentId: string) => void;
}
