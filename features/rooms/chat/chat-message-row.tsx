import { memo } from 'react';
import type { UserIdentity } from '@/shared/wire/identity';
import type { RoomChatLine } from '@/shared/wire/room-activity';
import { type InviteHandlers, InviteRow } from './invite-row';
import { rowShapeOf } from './line-kinds';
import { MessageRow } from './message-row';
import { LuckyRow, SystemRow } from './system-rows';

export interface ChatRowCommon extends InviteHandlers {
  identityByUserId?: Readonly<Record<string, UserIdentity>>;
  onPressAvatar?: (userId: string, displayName: string) => void;
}

interface ChatMessageRowProps extends ChatRowCommon {
  item: RoomChatLine;
  onCopyText?: (text: string) => void;
}

/**
 * Draws one line of the chat. The row component gets only the sender's identity, so it doesn't render again when
 * somebody else's changes.
 */
export const ChatMessageRow = memo(function ChatMessageRow(props: ChatMessageRowProps) {
  const { item: line, onPressAvatar } = props;
  const common = { line, identity: props.identityByUserId?.[line.userId], onPressAvatar };
  switch (rowShapeOf(line)) {
    case 'invite':
      return <InviteRow {...common} onJoinTable={props.onJoinTable} />;
    case 'lucky':
      return <LuckyRow {...common} />;
    case 'system':
      return <SystemRow {...common} />;
    default:
      return <MessageRow {...common} onCopyText={props.onCopyText} />;
  }
});
