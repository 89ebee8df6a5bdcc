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

/** One line of the chat. Its row gets the identity of the sender only, not of everybody in the room. */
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
