// A user's balances, and their history.

export interface WalletBalances {
  goldCoins: number;
  superCoins: number;
  diamonds: number;
  superDiamonds: number;
}

/** One movement may change several currencies: a conversion takes one and gives another. */
export interface WalletActivity {
  _id: string;
  /** A code such as "gift_sent". */
  type: string;
  /** A text, or a record that may be JSON text. */
  note?: string | Record<string, unknown>;
  createdAt: string;
  goldCoinsDelta?: number;
  coinsDelta?: number;
  superCoinsDelta?: number;
  diamondsDelta?: number;
  superDiamondsDelta?: number;
}

/** GET /me/wallet. */
export interface WalletRecord extends Partial<WalletBalances> {
  /** Another name of `goldCoins`. */
  coins?: number;
  hasRecharged?: boolean;
  canWithdraw?: boolean;
  isAgencyMember?: boolean;
  agencyId?: string | null;
  recentActivity?: WalletActivity[];
}
