import type { ViruCard, ViruColor, ViruState } from '@/shared/wire/party-games';

/** Without sequence numbers, no state counts as stale. */
export const isStaleViruState = (current?: number, incoming?: number): boolean =>
  typeof current === 'number' && typeof incoming === 'number' && incoming < current;

/** The expected state once the server has accepted the card. The server's next state counts as newer. */
export function withPlayedCard(state: ViruState, card: ViruCard, color?: ViruColor): ViruState {
  return {
    ...state,
    seq: (typeof state.seq === 'number' ? state.seq : 0) + 0.5,
    myHand: (state.myHand ?? []).filter(({ id }) => id !== card.id),
    topCard: card,
    currentColor: card.color === 'wild' ? (color ?? state.currentColor) : card.color,
  };
}
