// Lists all games and battles that can be started in a room.

import { Image } from 'expo-image';
import type { ComponentType } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, View } from 'react-native';
import { usePausedGames } from '@/features/start-up/use-paused-games';
import { formatKnown } from '@/lib/formatters';
import { AppModal } from '@/ui/app-modal';
import { CurrencyIcon } from '@/ui/currency-icon';
import { diagonal, down, gradient } from '@/ui/identity/gradient';
import { perScale } from '@/ui/per-scale';
import { Pressable } from '@/ui/pressable';
import { useBottomInset } from '@/ui/safe-insets';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { colors, fonts, hues, spacing } from '@/ui/theme';
import { GAME_ICONS } from './game-icons';
import { RoomBattleIcon, TeamBattleIcon } from './hub/battle-icons';
import { CASUAL_TILES, type HubTile, LUCKY_TILES } from './hub/hub-tiles';

/**
 * The parent controls whether the list is open and is told of the choice through the callbacks.
 * The list keeps no state of its own.
 */
export interface RoomGamesHubModalProps {
  visible: boolean;
  /** Whether to show the battles. */
  isOwnerOrAdmin: boolean;
  /**
   * May be missing. It is passed on as it is, not as 0, to the icon and to formatKnown.
   */
  walletCoins?: number;
  onClose: () => void;
  /**
   * Gets the game of the touched tile, not the tile's id. The id serves as the list key and is
   * compared with the paused games.
   */
  onSelectGame: (game: string) => void;
  /**
   * A battle's card is shown only if its callback is given and isOwnerOrAdmin is true. With
   * neither callback, the whole block is left out, along with its dividing line.
   */
  onSelectPk?: () => void;
  onSelectTeamPk?: () => void;
}

/**
 * Joins the two tile lists and the battle cards in one sheet at the screen's lower edge. Tiles and
 * cards get their press handlers through closeAnd, so a choice closes the sheet first and then
 * reports to the parent.
 */
export function RoomGamesHubModal(props: RoomGamesHubModalProps) {
  const { visible, isOwnerOrAdmin, walletCoins, onClose, onSelectPk, onSelectTeamPk } = props;
  const { t } = useTranslation('common');
  const pausedGames = usePausedGames();
  const { scale, s } = useScale();
  const styles = getRoomGamesHubModalStyles(scale);
  // Applied beside the styles instead of within them, because it comes from the safe area and the
  // styles depend on the scale alone.
  const paddingBottom = useBottomInset(spacing.xl);
  /** Closes this list before the game opens. */
  const closeAnd = (open?: () => void) => () => {
    // The order matters to a parent that keeps a single open modal: if onClose ran last, it could
    // close what the choice has just opened. Both calls happen in the same press, without waiting
    // for the slide animation.
    onClose();
    open?.();
  };
  // Returns elements and is not a component itself, so the tiles keep their place in the tree when
  // this function is created again at the next render. The ids must be unique within a list, since
  // they are the keys.
  const tiles = (list: HubTile[]) => (
    <View style={styles.grid}>
      {list.map((tile) => (
        <Tile key={tile.id} tile={tile} onPress={closeAnd(() => props.onSelectGame(tile.game))} />
      ))}
    </View>
  );

  // Only the games scroll; the header and the close button stay in view when the sheet reaches its
  // maximum height of 85%. Paused games are removed from the lucky list by id, while the casual
  // list is shown in full.
  return (
    <AppModal
      visible={visible}
      id="room-games-hub"
      onClose={onClose}
      animationType="slide"
      contentStyle={{ justifyContent: 'flex-end' }}
    >
      <View style={[styles.sheet, surface, { paddingBottom }]}>
        <View style={styles.handle} />
        <View style={styles.header}>
          <View style={styles.titles}>
            <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
              🎮 Game Arena
            </Text>
            <Text numberOfLines={2} style={styles.subtitle}>
              Choose a game to play with friends
            </Text>
          </View>
          <View style={styles.balance}>
            <CurrencyIcon type="gold" amount={walletCoins} size={s(22)} />
            <Text style={styles.balanceText}>{formatKnown(walletCoins)}</Text>
          </View>
        </View>
        <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.body}>
          <SectionTitle title="CASUAL GAMES" subtitle="2–8 Player Table Matches" />
          {tiles(CASUAL_TILES)}
          <SectionTitle title="LUCKY GAMES" subtitle="Spin, Guess & Win Gold" />
          {tiles(LUCKY_TILES.filter(({ id }) => !pausedGames.has(id)))}
          {isOwnerOrAdmin && (onSelectPk || onSelectTeamPk) && (
            <View style={styles.battles}>
              {onSelectPk && (
                <BattleCard
                  title="Room Battle"
                  line="Your room vs another room"
                  icon={RoomBattleIcon}
                  look={[violet, { borderColor: 'rgba(167, 139, 250, 0.7)' }]}
                  onPress={closeAnd(onSelectPk)}
                />
              )}
              {onSelectTeamPk && (
                <BattleCard
                  title="PK Battle"
                  line="Blue side vs pink side in your room"
                  icon={TeamBattleIcon}
                  look={[blue, { borderColor: 'rgba(236, 72, 153, 0.8)' }]}
                  onPress={closeAnd(onSelectTeamPk)}
                />
              )}
            </View>
          )}
        </ScrollView>
        <Pressable onPress={onClose} style={styles.close}>
          <Text style={styles.closeText}>{t('close')}</Text>
        </Pressable>
      </View>
    </AppModal>
  );
}

/**
 * Title and subtitle share a baseline despite their different font sizes. When space is short, the
 * subtitle shrinks and is cut to one line, while the title keeps its width.
 */
function SectionTitle({ title, subtitle }: { title: string; subtitle: string }) {
  const styles = getRoomGamesHubModalStyles(useScale().scale);
  return (
    <View style={styles.section}>
      <Text accessibilityRole="header" style={styles.sectionTitle}>
        {title}
      </Text>
      <Text numberOfLines={1} style={styles.sectionSubtitle}>
        {subtitle}
      </Text>
    </View>
  );
}

/**
 * The icon is looked up by the tile's game, so a new game needs an entry in GAME_ICONS as well.
 * The tag sticks out 5 units beyond the square's corner, which is why the square must not clip its
 * content.
 */
function Tile({ tile, onPress }: { tile: HubTile; onPress: () => void }) {
  const styles = getRoomGamesHubModalStyles(useScale().scale);
  // Gold applies only when the tile has no tagColor. Without a tag, the colour isn't used at all.
  const { label, game, tag, tagColor = colors.accent.gold } = tile;
  return (
    <Pressable accessibilityLabel={`Play ${label}`} onPress={onPress} style={styles.tile} pressedScale={0.94}>
      <View style={[styles.square, plate]}>
        <Image source={GAME_ICONS[game]} contentFit="contain" style={styles.icon} />
        {tag && <Text style={[styles.tag, { backgroundColor: tagColor }]}>{tag}</Text>}
      </View>
      <Text numberOfLines={2} style={styles.label}>
        {label}
      </Text>
    </Pressable>
  );
}

/**
 * Local to this list and different from the type of the same name in pk/battle-parts, which
 * describes a running battle.
 */
interface BattleCardProps {
  title: string;
  line: string;
  icon: ComponentType<{ size?: number }>;
  /**
   * Added after the shared card style, so its values win. It has to bring the borderColor, because
   * the shared style sets only the width.
   */
  look: object[];
  onPress: () => void;
}

/**
 * The icon prop is renamed with a capital letter, because JSX treats a lower-case tag as a
 * built-in element and not as a variable. With flex 1, two cards share the row equally and a
 * single one fills it.
 */
function BattleCard({ title, line, icon: Icon, look, onPress }: BattleCardProps) {
  const { scale, s } = useScale();
  const styles = getRoomGamesHubModalStyles(scale);
  return (
    <Pressable
      accessibilityLabel={title}
      onPress={onPress}
      style={[styles.battle, look]}
      pressedOpacity={0.85}
    >
      <Icon size={s(46)} />
      <View style={styles.battleTexts}>
        <Text numberOfLines={1} style={styles.battleTitle}>
          {title}
        </Text>
        <Text numberOfLines={2} style={styles.battleLine}>
          {line}
        </Text>
      </View>
    </Pressable>
  );
}

/**
 * These backgrounds don't depend on the scale, so they are built once when the module loads and
 * are combined with the scaled styles where they are used.
 */
const surface = gradient(down(['#3a1a72', '#1d0c3d', '#12072a']));
const plate = gradient(diagonal(['#5b2fa8', '#2a1258']));
const violet = gradient(diagonal(['rgba(139, 92, 246, 0.45)', 'rgba(76, 29, 149, 0.45)']));
const blue = gradient(diagonal(['rgba(14, 165, 233, 0.45)', 'rgba(190, 24, 93, 0.35)']));

/**
 * The tile width is meant for four in a row. If px leaves sizes unchanged, a screen 360 wide has
 * 324 inside the padding: four tiles of 71.3 and three gaps of 12 take about 321, and a fifth
 * wraps. At 320 wide, 22% would be 62.5, so the minimum of 70 applies, four tiles would need 316
 * of 284, and three fit. Change the width, gap and padding together. The close button's radius is
 * half its minimum height, 25 of 50, which gives it round ends.
 */
export const getRoomGamesHubModalStyles = perScale((px, font) => ({
  sheet: {
    maxHeight: '85%',
    borderTopLeftRadius: px(28),
    borderTopRightRadius: px(28),
    borderTopWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.45)',
    paddingHorizontal: px(18),
  } as const,
  handle: {
    alignSelf: 'center',
    width: px(44),
    height: 4,
    marginVertical: px(10),
    borderRadius: 2,
    backgroundColor: 'rgba(255, 255, 255, 0.3)',
  } as const,
  header: { flexDirection: 'row', alignItems: 'center', gap: px(10), marginBottom: px(8) } as const,
  titles: { flex: 1 },
  title: {
    color: hues.gold[200],
    fontFamily: fonts.displayExtraBold,
    fontSize: font(24),
    lineHeight: px(34),
  },
  subtitle: { color: '#cbbfe6', fontSize: font(14), lineHeight: font(20, 15) },
  balance: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: px(5),
    paddingHorizontal: px(12),
    paddingVertical: px(6),
    borderRadius: px(20),
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.5)',
    backgroundColor: 'rgba(0, 0, 0, 0.3)',
  } as const,
  balanceText: { color: hues.gold[400], fontSize: font(16), fontWeight: '800' } as const,
  body: { paddingBottom: px(12) },
  section: {
    flexDirection: 'row',
    alignItems: 'baseline',
    gap: px(8),
    marginTop: px(12),
    marginBottom: px(10),
  } as const,
  sectionTitle: {
    color: hues.white,
    fontSize: font(15),
    fontWeight: '800',
    letterSpacing: 0.8,
  } as const,
  sectionSubtitle: { flexShrink: 1, color: '#a99bc9', fontSize: font(12, 8) },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: px(12) } as const,
  tile: { width: '22%', minWidth: px(70), alignItems: 'center' } as const,
  square: {
    width: px(66),
    height: px(66),
    borderRadius: px(20),
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.18)',
    boxShadow: '0px 4px 10px rgba(0, 0, 0, 0.35)',
  } as const,
  icon: { width: px(58), height: px(58) },
  tag: {
    position: 'absolute',
    top: -px(5),
    end: -px(5),
    overflow: 'hidden',
    paddingHorizontal: px(6),
    borderRadius: px(8),
    color: hues.white,
    fontSize: font(10, 7),
    lineHeight: px(16),
    fontWeight: '800',
  } as const,
  label: {
    marginTop: px(6),
    color: '#f3ecff',
    fontSize: font(13),
    lineHeight: font(18, 15),
    fontWeight: '600',
    textAlign: 'center',
  } as const,
  battles: {
    flexDirection: 'row',
    gap: px(10),
    marginTop: px(16),
    paddingTop: px(14),
    borderTopWidth: 1,
    borderTopColor: 'rgba(255, 255, 255, 0.12)',
  } as const,
  battle: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: px(8),
    padding: px(10),
    borderRadius: px(16),
    borderWidth: 1,
  } as const,
  battleTexts: { flex: 1 },
  battleTitle: {
    color: hues.white,
    fontSize: font(16),
    lineHeight: font(22, 16),
    fontWeight: '800',
  } as const,
  battleLine: { color: '#ded2f5', fontSize: font(11, 8), lineHeight: font(15, 12) },
  close: {
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: px(50),
    marginTop: px(6),
    borderRadius: px(25),
    backgroundColor: 'rgba(255, 255, 255, 0.12)',
  } as const,
  closeText: { color: hues.white, fontSize: font(16), fontWeight: '700' } as const,
}));
