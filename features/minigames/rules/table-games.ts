// Rules of the games against other players.
import { formatNumber } from '@/lib/formatters';
import { HOUSE_PERCENT, sharesOf, TRIVIA } from '@/shared/table-payouts';
import { figures, GOLD, MINT, PINK, type RulesEntry, SKY } from './entry';

/**
 * The share of the pot that is paid out, as a phrase for use inside a sentence. `HOUSE_PERCENT`
 * counts in whole percent, not as a fraction: 5 gives "95% of the pot". At that rate four buy-ins
 * of 100 make a pot of 400, of which 380 goes to the winners. Only the sentences built with this
 * constant follow a change of the fee. The badges, the "Platform Fee" and "Return to Player" stats
 * and the payout text of `pool` are typed out, so they have to be edited along with it.
 */
const POT = `${100 - HOUSE_PERCENT}% of the pot`;
/**
 * Joins the shares for a table of this size into one phrase, so two entries read as "a and b". The
 * `!` tells the compiler that shares exist for this number of people. If there were none, `join`
 * would throw, and since the calls below run while the module loads, the import itself would fail.
 * Call it only with table sizes that `sharesOf` knows.
 */
const split = (people: number) => sharesOf(people)!.join(' and ');
/**
 * Must come after `POT` and `split`, because it uses both as soon as the module loads. It starts
 * in lower case and has no full stop, since `ludo`, `carrom` and `viru` put it after words such as
 * "With more," and end the sentence themselves. It names the shares for three and four players
 * only. Two players need no split: those entries say that the winner takes the whole payout.
 */
const SPLIT = `the first two share ${POT} (${split(3)} with three players, ${split(4)} with four)`;

/**
 * Built once at load, so the values from `TRIVIA` are fixed from then on. Its `roomPrizes` should
 * hold three entries, because the sentence around them speaks of the first three. `map` also
 * passes the index to `formatNumber` as a second argument, which matters if that function ever
 * gets another parameter. Most timers are typed out, often twice: the 15 seconds of `ludo`, the 14
 * of `viru` and the 60 of `guess-my-drawing` stand in a stat and again in a sentence, so change
 * both. Keys with a hyphen need their quotes.
 */
export const tableGameRules: Record<string, RulesEntry> = {
  ludo: {
    title: 'Ludo Rules & Odds',
    subtitle: 'Classic 4-Player Strategy Board Game',
    badge: '5% Rake (95% RTP)',
    stats: figures(
      ['Return to Player', '95.0%'],
      ['Platform Fee', '5.0%'],
      ['Turn Timer', '15s'],
      ['Board Seats', '4 Seats'],
    ),
    sections: [
      {
        icon: 'game-controller',
        iconColor: MINT,
        title: 'How to Play',
        description:
          'Bring your 4 tokens from Base once around the board and into Home before the others do.',
        points: [
          'Roll a 6 to bring a token out of Base.',
          "Land on an opponent's token to send it back to Base and earn an extra roll.",
          'Star spaces and the coloured columns are safe.',
          'Every turn has a 15-second timer. Miss it, and auto-play moves for you.',
        ],
      },
      {
        icon: 'trophy',
        iconColor: GOLD,
        title: 'Payouts & House Edge',
        description: 'You play against people, not against the house: the platform keeps a 5% fee (95% RTP).',
        points: [
          `Winner takes all: the first player with every token home wins ${POT}. With two players the winner always takes all.`,
          `Split: ${SPLIT}.`,
          'Draws and cancelled matches refund 100% of the buy-ins at once.',
        ],
      },
    ],
    notes: [
      'Played with Gold Coins only. They have no cash value.',
      'Every roll and every move is verified by the server.',
      'Minigame winnings cannot be converted to rupees, Super Coins or Super Diamonds.',
    ],
  },
  carrom: {
    title: 'Carrom Rules & Odds',
    subtitle: 'Real-Time 2-Player Strike & Pocket Game',
    badge: '5% Rake (95% RTP)',
    stats: figures(
      ['Return to Player', '95.0%'],
      ['Queen Value', '3 Pts'],
      ['Platform Fee', '5.0%'],
      ['Game Modes', 'Casual & Pro'],
    ),
    sections: [
      {
        icon: 'disc',
        iconColor: SKY,
        title: 'How to Play',
        description: 'Slide the striker along your baseline, then pull back to aim and set the power.',
        points: [
          'Each coin you pocket scores 1 point and gives you another shot.',
          'The red Queen is worth 3 points.',
          'Casual: the Queen counts at once. Pro: cover her by pocketing another coin straight after.',
          'Pocketing the striker is a foul: you lose 1 point and 1 coin returns to the centre.',
          'The match ends when all coins are pocketed or the target score is reached.',
        ],
      },
      {
        icon: 'trophy',
        iconColor: GOLD,
        title: 'Payouts & Odds',
        description: 'Player against player, with a 5% platform fee (95% RTP).',
        points: [
          `With two players the winner gets ${POT}. With more, ${SPLIT}.`,
          'The fee funds the weekly game rank prizes.',
        ],
      },
    ],
    notes: [
      'The physics is simulated deterministically: the same shot always ends the same way.',
      'The games run on Gold Coins, which cannot be cashed out.',
    ],
  },
  viru: {
    title: 'Viru Rules & Odds',
    subtitle: 'Fast-Paced 4-Player Color & Number Card Game',
    badge: '5% Rake (95% RTP)',
    stats: figures(
      ['Return to Player', '95.0%'],
      ['Turn Timer', '14s'],
      ['Platform Fee', '5.0%'],
      ['Stacking Mode', '+2 & +4'],
    ),
    sections: [
      {
        icon: 'albums',
        iconColor: PINK,
        title: 'How to Play',
        description:
          'Match the active card by colour or number, or draw from the deck. The first empty hand wins.',
        points: [
          'Action cards: Skip takes a turn away, Reverse flips the direction, +2 makes the next player draw 2.',
          'Wild and Wild +4 fit on any card, and you choose the next colour.',
          'Stacking mode: answer a +2 with a +2, or a +4 with a +4, and the whole total passes on.',
          'You have 14 seconds for a turn. After that a robot plays or draws for you.',
        ],
      },
      {
        icon: 'trophy',
        iconColor: GOLD,
        title: 'Payouts & Odds',
        description: `With two players the winner takes ${POT}. With more, ${SPLIT}. The platform fee is 5% (95% RTP).`,
      },
    ],
    notes: [
      'The deck is shuffled on the server with a cryptographic Fisher-Yates shuffle.',
      'Gold Coins are virtual items for entertainment.',
    ],
  },
  pool: {
    title: '8-Ball Pool Rules & Odds',
    subtitle: 'Classic 2-Player Physics Billiards',
    badge: '5% Rake (95% RTP)',
    stats: figures(
      ['Return to Player', '95.0%'],
      ['Suits', 'Solids / Stripes'],
      ['Platform Fee', '5.0%'],
      ['Pro Feature', 'Call Pocket'],
    ),
    sections: [
      {
        icon: 'radio-button-on',
        iconColor: MINT,
        title: 'How to Play',
        description: 'Aim, set your spin and shoot to pocket your own suit: Solids 1-7 or Stripes 9-15.',
        points: [
          'The first ball legally pocketed after the break decides your suit.',
          'All 7 balls of your suit come before the 8-ball.',
          'Pot the 8-ball early, or scratch on the 8-ball shot, and you lose at once.',
          'After a foul your opponent has ball in hand anywhere on the table.',
          'Pro: call the pocket of every shot. The 8-ball must drop in the called pocket.',
        ],
      },
      {
        icon: 'trophy',
        iconColor: GOLD,
        title: 'Payouts & Odds',
        description: 'The winner takes 95% of the combined buy-ins. The platform rake is 5% (95% RTP).',
      },
    ],
    notes: [
      'Cue physics and cushion rebounds are computed continuously.',
      'The games run on Gold Coins, which cannot be cashed out.',
    ],
  },
  trivia: {
    title: 'Trivia Battle Rules & Odds',
    subtitle: 'Multi-Round Live Knowledge Showdown',
    badge: 'Free to play',
    stats: figures(
      ['Entry Fee', 'None'],
      ['Questions', `${TRIVIA.questions}`],
      ['Question Timer', `${TRIVIA.answerSeconds}s`],
      ['Correct Answer', `${TRIVIA.goldPerAnswer} Gold`],
    ),
    sections: [
      {
        icon: 'help-circle',
        iconColor: SKY,
        title: 'How to Play',
        description: 'Questions on Bollywood, sports, science, history and pop culture.',
        points: [
          `You have ${TRIVIA.answerSeconds} seconds for each question.`,
          'Faster correct answers earn more points.',
          `The highest total after ${TRIVIA.questions} questions wins.`,
        ],
      },
      {
        icon: 'trophy',
        iconColor: GOLD,
        title: 'Rewards',
        description: `Nobody stakes anything: each correct answer earns ${TRIVIA.goldPerAnswer} Gold.`,
        points: [
          `In a room the first three also get ${TRIVIA.roomPrizes.map(formatNumber).join(', ')} Gold.`,
        ],
      },
    ],
    notes: ['Questions are drawn at random from verified banks.'],
  },
  'who-is-the-spy': {
    title: 'Who Is the Spy Rules & Odds',
    subtitle: 'Noir Deduction & Social Deception Game (4–8 Players)',
    badge: '5% Rake (95% Pot Payout)',
    stats: figures(
      ['Pot Payout', '95.0%'],
      ['Players', '4–8 Seats'],
      ['Clue Timer', '30s'],
      ['Spy Last Guess', '15s Steal'],
    ),
    sections: [
      {
        icon: 'game-controller',
        iconColor: PINK,
        title: 'How to Play',
        description:
          'Civilians share one secret word. Spies get a similar word, or no word at all in Blank mode.',
        points: [
          'In seat order, each player has 30 seconds for a clue of one sentence.',
          'Then everybody has 20 seconds for the secret vote.',
          'The player with the most votes is eliminated, and their role revealed.',
          "An eliminated spy has 15 seconds to guess the civilians' word and steal the win.",
          'A tie brings a 15-second re-vote between the tied players. After a second tie nobody leaves that round.',
        ],
      },
      {
        icon: 'trophy',
        iconColor: GOLD,
        title: 'Win Conditions & Economy',
        description: 'A 5% platform fee is cut from the pot. The winning side splits the rest equally.',
        points: [
          'Civilians win when all spies are out.',
          'Spies win on parity with the civilians, by surviving 4 rounds, or with a correct guess.',
        ],
      },
    ],
    notes: [
      'Secret words stay masked and encrypted until they are revealed.',
      'All winners are paid at the same moment.',
    ],
  },
  'guess-my-drawing': {
    title: 'Guess My Drawing Rules & Odds',
    subtitle: 'Real-Time Sketching & Word Guessing Party Game',
    badge: '5% Rake (95% Pot Payout)',
    stats: figures(
      ['Pot Payout', '95.0%'],
      ['Drawing Timer', '60s'],
      ['Word Options', '3 Choices'],
      ['Platform Fee', '5.0%'],
    ),
    sections: [
      {
        icon: 'brush',
        iconColor: SKY,
        title: 'How to Play',
        description: 'Take turns sketching on a live canvas while the others guess.',
        points: [
          'The drawer chooses from 3 words and has 60 seconds.',
          'Type your guesses in the chat. The first correct guess earns the most points.',
          'No letters, numbers or vulgar drawings on the canvas.',
        ],
      },
    ],
    notes: [
      'The fastest correct guess gets the largest share of points.',
      'Fair play is enforced by automatic and community moderation.',
    ],
  },
  'teen-patti': {
    title: 'Teen Patti Rules & Hierarchy',
    subtitle: 'Traditional 3-Card Table Clash',
    badge: '5% Rake (95% RTP)',
    stats: figures(
      ['Return to Player', '95.0%'],
      ['Hand Cards', '3 Cards'],
      ['Bet Modes', 'Blind / Seen'],
      ['Platform Fee', '5.0%'],
    ),
    sections: [
      {
        icon: 'game-controller',
        iconColor: PINK,
        title: 'How to Play',
        description: 'The classic Indian card game: 3 cards, dealt face down to each player.',
        points: [
          'Blind: bet 1× or 2× the current stake without seeing your cards.',
          'Seen: after "See Cards" a chaal costs 2× or 4× the stake.',
          'Sideshow: ask for a secret comparison with the previous seen player.',
          'Show: when only 2 players remain, the hands are compared for the pot.',
        ],
      },
      {
        icon: 'trophy',
        iconColor: GOLD,
        title: 'Hand Rankings (High to Low)',
        description: 'The standard Teen Patti order.',
        points: [
          'Trail: three of a rank. AAA is the highest, 222 the lowest.',
          'Pure sequence: a straight flush. AKQ is the highest.',
          'Sequence: a straight of mixed suits.',
          'Colour: a flush.',
          'Pair: two of a rank, then the kicker.',
          'High card.',
        ],
      },
    ],
    notes: [
      'Cards are shuffled with a cryptographically secure Fisher-Yates shuffle.',
      'Card values stay masked on the server until the showdown.',
    ],
  },
};
