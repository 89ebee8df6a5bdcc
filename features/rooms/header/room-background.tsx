/*
 * Stacks the layers of a room's backdrop: theme colours, a light above the seats, the picture, the
 * video and a dark scrim. The colours are always drawn, so something shows while a picture or
 * video is absent. The picture is held in state together with the one before it, so that a change
 * can fade over the old one.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { gradient } from '@/ui/identity/gradient';
import { type GradientColors, getThemeGradient, lightOf } from './theme-gradients';
import { ThemeImage } from './theme-image';
import { firstPicture, nextPicture, type PictureSource } from './theme-picture';
import { ThemeVideo, useThemeVideoFile } from './theme-video';

export {
  DEFAULT_ROOM_GRADIENT,
  DEFAULT_ROOM_GRADIENT_OPTION_1,
  getThemeGradient,
  THEME_GRADIENT_CATALOG,
} from './theme-gradients';
export { ThemeImage } from './theme-image';

export interface RoomBackgroundProps extends PictureSource {
  themeKey?: string;
  /** Colours that came with the theme. They take precedence over those of `themeKey`. */
  serverGradient?: readonly string[];
  videoUrl?: string | null;
  videoAssetId?: string | null;
}

/** The backdrop of a room, dimmed so that seats and chat stay readable. */
export const RoomBackground = memo(function RoomBackground(props: RoomBackgroundProps) {
  const { themeKey, serverGradient, videoUrl, videoAssetId } = props;
  // The initialiser runs on the first render only; later props go through `nextPicture`.
  const [held, setPicture] = useState(() => firstPicture(props));
  const picture = nextPicture(held, props);
  // Setting state while rendering makes React render again at once. The comparison prevents an
  // endless loop, so `nextPicture` has to return the held object when nothing changed.
  if (picture !== held) setPicture(picture);
  const videoFile = useThemeVideoFile(videoAssetId);
  // A direct URL wins over the file; an empty one counts as absent.
  const video = videoUrl || videoFile;

  const colors = coloursOf(serverGradient) ?? getThemeGradient(themeKey);

  // Later children cover earlier ones, so the order matters: the older picture lies under the new
  // one, and the scrim also dims the video. The key lets a picture keep its mounted view when it
  // moves to `before`.
  return (
    <View style={styles.layer}>
      <LinearGradient colors={colors} start={FROM} end={TO} style={styles.layer} />
      <View style={[styles.layer, stageLight(colors[1])]} />
      {[picture.before, picture].map(
        (shown) =>
          shown?.address && (
            <Animated.View
              key={`${shown.version} ${shown.address}`}
              style={[styles.layer, shown.fadesIn && fadeIn]}
            >
              <ThemeImage uri={shown.address} style={styles.layer} fallback={COLOURS_ALONE} />
            </Animated.View>
          ),
      )}
      {video && <ThemeVideo key={video} source={video} />}
      <View style={[styles.layer, styles.scrim]} />
    </View>
  );
});

/** If the picture fails to load, the theme's colours show instead of a broken-image icon. */
const COLOURS_ALONE = <View />;

const FROM = { x: 0.1, y: 0 };
const TO = { x: 0.9, y: 1 };

function coloursOf(given?: readonly string[]): GradientColors | undefined {
  // A single colour is doubled, since a gradient needs two and the stage light reads the second:
  // ['#111'] gives ['#111', '#111']. An empty list gives undefined, and the colours of `themeKey`
  // are used.
  const [first, second = first, ...rest] = given ?? [];
  return first && second ? [first, second, ...rest] : undefined;
}

/** Lights the seats from above, and leaves the edges and the chat dark. */
function stageLight(color: string) {
  const light = (opacity: number) => lightOf(color, opacity) ?? 'transparent';
  return gradient(
    `radial-gradient(ellipse 90% 42% at 50% 26%, ${light(0.5)}, ${light(0.16)} 55%, ${light(0)})`,
    'linear-gradient(to bottom, rgba(0, 0, 0, 0) 50%, rgba(0, 0, 0, 0.4))',
  );
}

const fadeIn = {
  animationName: { from: { opacity: 0 }, to: { opacity: 1 } },
  animationDuration: 150,
} as const;

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  scrim: { backgroundColor: 'rgba(0, 0, 0, 0.32)' },
});
