import type { ViruCard, ViruColor, ViruState } from '@/shared/wire/party-games';

/** Only numbers can be compared. */
export const isStaleViruState = (current?: number, incoming?: number): boolean =>
  typeof current === 'number' && typeof incoming === 'number' && incoming < current;

/** How the table looks once the server has accepted the card. The server's next state is newer than this one. */
export function withPlayedCard(state: ViruState, card: ViruCard, color?: ViruColor): ViruState {
  return {
    ...state,
    seq: (typeof state.seq === 'number' ? state.seq : 0) + 0.5,
    myHand: (state.myHand ?? []).filter(({ id }) => id !== card.id),
    topCard: card,
    currentColor: card.color === 'wild' ? (color ?? state.currentColor) : card.color,
  };
}
