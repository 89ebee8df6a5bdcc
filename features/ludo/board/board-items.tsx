/*
 * Draws what lies on top of the Ludo squares: the items that can be picked up, and the padlocks on
 * locked home columns. Both turn a board position into cell coordinates and multiply them by the
 * cell size to place themselves. All items follow one shared animation value, so they bob in step.
 * Neither layer takes touches.
 */
import { Image, type ImageSource } from 'expo-image';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  FadeOut,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
  ZoomIn,
} from 'react-native-reanimated';
import { registerActiveAnimation } from '@/lib/app-activity';
import type { LudoMatch, LudoPlayer } from '@/shared/wire/table-games';
import { Icon } from '@/ui/icon';
import { AssetImage } from '@/ui/media/asset-image';
import { useActive } from '@/ui/use-active';
import { getCoordinatesForToken, HOME_START, knownColor, LUDO_COLORS } from './geometry';

/**
 * Looked up before `ITEM_ASSETS`. A type that is in neither table gets an empty tile, without an
 * error.
 */
export const ITEM_PICTURES: Record<string, ImageSource> = {
  turn: require('@/assets/games/ludo/sprites/icon/dice_go.png'),
  six: require('@/assets/games/ludo/sprites/icon/dice_6.png'),
};
/** Pictures that are not bundled, but loaded from the CDN. */
export const ITEM_ASSETS: Record<string, string> = {
  rocket: 'games/ludo/sprites/icon/rocket',
  shield: 'games/ludo/sprites/icon/protect_chess',
};

type Item = NonNullable<LudoMatch['boardItems']>[number];

/** The items on the squares, such as a shield or another turn for the token that lands there. They gently bob. */
export function BoardItems({ items, cell }: { items: readonly Item[]; cell: number }) {
  const bob = useSharedValue(0);
  // An empty board starts no animation.
  const isMoving = useActive({ allowWithSheet: true }) && items.length > 0;
  useEffect(() => {
    if (!isMoving) return;
    const release = registerActiveAnimation('LudoBoardView:bob');
    // Runs from 0 to 1 in 900 ms and then backwards, without end, so a full bob takes 1.8 seconds.
    bob.set(withRepeat(withTiming(1, { duration: 900, easing: Easing.inOut(Easing.sin) }), -1, true));
    return () => {
      // Every start needs this counterpart, as the repeat never ends by itself. The value goes
      // back to 0 because a repeat swings between its starting value and 1: stopped at 0.6, the
      // next one would bob by less than half the height.
      release();
      cancelAnimation(bob);
      bob.set(0);
    };
  }, [isMoving, bob]);
  // The key holds type and position, so an item that turns up on another square is a new tile and
  // zooms in again.
  return items.map((item) => <ItemTile key={`${item.type}:${item.pos}`} item={item} cell={cell} bob={bob} />);
}

function ItemTile({
  item: { type, pos },
  cell,
  bob,
}: {
  item: Item;
  cell: number;
  bob: SharedValue<number>;
}) {
  // Negative is upwards: with a cell of 25 points, the item rises by 2 at most.
  const motion = useAnimatedStyle(() => ({ transform: [{ translateY: -0.08 * cell * bob.get() }] }));
  // Items are on the track, whose squares are the same for all colours.
  const { x, y } = getCoordinatesForToken('red', pos, 0);
  // The side of 0.8 and the offset of 0.1 on either side make up one cell, which centres the item.
  // The zoom and the bob both set a transform, so each has its own view.
  const side = 0.8 * cell;
  return (
    <Animated.View
      entering={ZoomIn.duration(250)}
      style={[styles.item, { left: (x + 0.1) * cell, top: (y + 0.1) * cell, width: side, height: side }]}
    >
      <Animated.View style={[StyleSheet.absoluteFill, motion]}>
        {ITEM_PICTURES[type] ? (
          <Image source={ITEM_PICTURES[type]} cachePolicy="memory-disk" style={StyleSheet.absoluteFill} />
        ) : (
          ITEM_ASSETS[type] && <AssetImage uri={ITEM_ASSETS[type]} width={side} height={side} />
        )}
      </Animated.View>
    </Animated.View>
  );
}

/** In the quick game, a player's home column is locked until their first capture. */
export const Padlocks = ({ players, cell }: { players: readonly LudoPlayer[]; cell: number }) =>
  players
    .filter(({ hasCrashedOpponent }) => !hasCrashedOpponent)
    .map(({ userId, color }) => {
      // The lock sits on the first square of the player's home column. This component doesn't
      // check the game mode, so the caller must render it only in the quick game.
      const { x, y } = getCoordinatesForToken(color, HOME_START, 0);
      const side = 0.84 * cell;
      // After a capture the filter above drops the player, and the lock fades out. The user id as
      // key leaves the other locks mounted.
      return (
        <Animated.View
          key={userId}
          entering={ZoomIn.duration(200)}
          exiting={FadeOut.duration(300)}
          style={[
            styles.lock,
            {
              left: (x + 0.08) * cell,
              top: (y + 0.08) * cell,
              width: side,
              height: side,
              borderColor: LUDO_COLORS[knownColor(color)].primary,
            },
          ]}
        >
          <Icon name="lock-closed" size={0.5 * cell} />
        </Animated.View>
      );
    });

/**
 * With `pointerEvents` set to none, a touch on an item or lock goes through to whatever is
 * underneath.
 */
const styles = StyleSheet.create({
  item: { position: 'absolute', pointerEvents: 'none' },
  lock: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: 6,
    backgroundColor: 'rgba(12, 6, 28, 0.78)',
    pointerEvents: 'none',
  },
});
