import { memo } from 'react';
import { LevelBadges } from '@/ui/identity/level-badges';
import { useScale } from '@/ui/scale';
import { getRoomChatStreamStyles } from './chat-styles';
import { Crown } from './message-row';
import { SaidBy, SenderName } from './sender-parts';
import { type TableCard, TableInviteCard } from './table-invite-card';
import { type RowProps, useSender } from './use-sender';

export interface InviteHandlers {
  onJoinTable?: (gameType: string, matchId?: string) => void;
}

export const InviteRow = memo(function InviteRow(props: RowProps & InviteHandlers) {
  const { line, identity, onJoinTable } = props;
  const { scale } = useScale();
  const styles = getRoomChatStreamStyles(scale);
  const sender = useSender(line, identity);
  const card: TableCard = (line.tableCard ?? line.ludoCard) as TableCard;
  const picture = sender.picture || card.hostAvatarUrl;

  const join = (matchId?: string) => {
    if (matchId) onJoinTable?.((card.gameType || 'ludo').toLowerCase(), matchId);
  };

  const header = (
    <>
      <SenderName sender={sender} styles={styles} />
      {/* Here the crown marks the host of the table, who may be anybody. */}
      <Crown styles={styles} />
      <LevelBadges blueLevel={sender.blueLevel} pinkLevel={sender.pinkLevel} size="xs" surface="chat" />
    </>
  );
  return (
    <SaidBy {...props} sender={sender} picture={picture} styles={styles} scale={scale} header={header}>
      <TableInviteCard
        card={{ ...card, hostName: card.hostName || sender.name, hostAvatarUrl: picture }}
        onJoin={join}
      />
    </SaidBy>
  );
});
