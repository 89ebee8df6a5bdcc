/*
 * Draws one match as a tile with a game icon, a status chip and a short line below. The match's
 * status selects a StatusLook, which supplies the word, the colours, the small icon and the
 * function that writes the line. A live match also gets a pulsing mark, if useDecoration allows
 * it.
 */
import { Image } from 'expo-image';
import { View } from 'react-native';
import Animated from 'react-native-reanimated';
import type { RoomGame } from '@/shared/wire/table-games';
import { Icon, type IconName } from '@/ui/icon';
import { leftToRight } from '@/ui/identity/left-to-right';
import { perScale } from '@/ui/per-scale';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { GAME_ICONS } from '../game-icons';
import { useDecoration } from './use-decoration';

/**
 * Everything that differs between the statuses. The rim must be a six-digit hex colour, because
 * the tile's shadow appends "88" to it as the alpha value, which is about 53% opacity.
 */
interface StatusLook {
  word: string;
  /** The colour of the tile's border. */
  rim: string;
  /** The colour behind the word. */
  chip: string;
  /** The icon before the line. */
  glyph: IconName;
  /**
   * A function, because the text can depend on the match: spectators when live, players when
   * waiting.
   */
  line: (game: RoomGame) => string;
}

/**
 * Also the look for any status that LOOKS doesn't list, so an unfamiliar status is shown as ended.
 * Its word is compared during rendering to pick the trophy over the round mark, so the two places
 * must keep the same spelling.
 */
const ENDED: StatusLook = {
  word: 'ENDED',
  rim: hues.yellow[500],
  chip: '#A16207',
  glyph: 'ribbon',
  line: () => 'Results',
};

const LOOKS: Record<string, StatusLook> = {
  active: {
    word: 'LIVE',
    rim: hues.red[500],
    chip: hues.red[600],
    glyph: 'eye',
    // A missing count is shown as 0.
    line: ({ spectatorCount }) => String(spectatorCount ?? 0),
  },
  waiting: {
    word: 'WAIT',
    rim: hues.green[500],
    chip: hues.green[600],
    glyph: 'people',
    // A missing or empty player list counts as one player, and a missing maximum as four, so a
    // match with neither shows "1/4".
    line: ({ players, maxPlayers }) => `${players?.length || 1}/${maxPlayers || 4}`,
  },
};

/**
 * Limits how far the system's font size can enlarge the texts, since the tile and the slide have
 * fixed widths.
 */
const MAX_FONT_SCALE = 1.1;

/** A match in the room, with its status. */
export function GameCarouselSlide({ game }: { game: RoomGame }) {
  const { scale, s } = useScale();
  const styles = stylesOf(scale);
  const { word, rim, chip, glyph, line } = LOOKS[game.status] ?? ENDED;
  const isLive = game.status === 'active';
  // The hook is called for every match and gets the condition as an argument, because a hook must
  // not be called conditionally.
  const isPulsing = useDecoration('GameCarouselSlide', isLive);
  // The own-property check keeps inherited names out: a gameType of "constructor" would otherwise
  // find a function instead of a picture. Without an entry the result is false, and the controller
  // icon is drawn.
  const icon = Object.hasOwn(GAME_ICONS, game.gameType) && GAME_ICONS[game.gameType];
  return (
    <View style={styles.slide}>
      <View style={[styles.tile, { borderColor: rim, boxShadow: `0px 0px 12px ${rim}88` }]}>
        {icon ? (
          <Image source={icon} contentFit="contain" style={styles.icon} />
        ) : (
          <Icon name="game-controller" size={s(30)} color={colors.accent.gold} />
        )}
      </View>
      <View style={[styles.chip, leftToRight, { backgroundColor: chip }]}>
        {word === 'ENDED' ? (
          <Icon name="trophy" size={s(9)} color="#fff7d1" />
        ) : (
          <Animated.View style={[styles.mark, isLive ? styles.live : styles.waiting, isPulsing && pulsing]} />
        )}
        <Text maxFontSizeMultiplier={MAX_FONT_SCALE} style={styles.word}>
          {word}
        </Text>
      </View>
      <View style={[styles.row, leftToRight]}>
        <Icon name={glyph} size={s(11)} color={hues.lilac[100]} />
        <Text numberOfLines={1} maxFontSizeMultiplier={MAX_FONT_SCALE} style={styles.line}>
          {line(game)}
        </Text>
      </View>
    </View>
  );
}

/**
 * Alternating makes the mark fade for 700 ms and return for 700 ms. Without it the opacity would
 * jump from 0.35 back to 1 on each repeat.
 */
const pulsing = {
  animationName: { from: { opacity: 1 }, to: { opacity: 0.35 } },
  animationDuration: 700,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
  animationTimingFunction: 'ease-in-out',
} as const;

/**
 * The chip's negative top margin pulls it up over the lower edge of the tile. The slide is wider
 * than the tile, 72 against 58, which gives the line more room than the icon has.
 */
const stylesOf = perScale((px, font) => ({
  slide: { width: px(72), alignItems: 'center' } as const,
  tile: {
    width: px(58),
    height: px(58),
    borderRadius: px(16),
    borderWidth: 1.5,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(28, 12, 56, 0.92)',
  } as const,
  icon: { width: px(42), height: px(42) },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    marginTop: -px(9),
    paddingHorizontal: px(6),
    borderRadius: px(8),
  } as const,
  mark: { width: px(5), height: px(5), borderRadius: px(3) },
  live: { backgroundColor: hues.white },
  waiting: { backgroundColor: '#bbf7d0' },
  word: {
    color: hues.white,
    fontSize: font(9, 9),
    lineHeight: 13,
    fontWeight: '800',
    letterSpacing: 0.3,
  } as const,
  row: { flexDirection: 'row', alignItems: 'center', gap: 3, marginTop: 1 } as const,
  line: {
    color: hues.white,
    fontSize: font(11, 9),
    lineHeight: 14,
    fontWeight: '700',
    textShadowColor: 'rgba(0, 0, 0, 0.7)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 2,
  } as const,
}));
