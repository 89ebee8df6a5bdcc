import { Image } from 'expo-image';
import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import { SvgXml } from 'react-native-svg';
import { Icon } from '../icon';
import { type CartoonFace, cartoonFace } from '../icons/cartoon-face';
import { Text } from '../text';
import { colors, ZefaTokens } from '../theme';
import { type AvatarContent, type AvatarPerson, avatarContent, initialsOf } from './avatar-content';
import { DEFAULT_AVATAR_ASSETS } from './default-avatars';
import { getOptimizedImageUrl } from './frame-format';
import { diagonal, gradient, white } from './gradient';
import { SafeImage } from './safe-image';

const CROSS_FADE_MS = 150;

/** Adds some depth, and keeps the white letters readable on the brightest colours. */
const SHADE = gradient(diagonal(['rgba(0, 0, 0, 0.06)', 'rgba(0, 0, 0, 0.4)']));

/** The size of the picture, and how round its corners are: some avatars are squares. */
export interface Circle {
  width: number;
  height: number;
  borderRadius: number;
}

interface AvatarPictureProps {
  person: AvatarPerson;
  circle: Circle;
  /** URL of an animated picture to play above the still one. */
  moving?: string | null;
}

/** The content of an avatar's circle: a picture, a face or initials. */
export function AvatarPicture({ person, circle, moving }: AvatarPictureProps) {
  const isAnimatedMode = person.avatarMode === 'animated' && !!person.avatarAnimatedUrl;
  const still = (
    <Still content={avatarContent(person)} person={person} circle={circle} fades={!isAnimatedMode} />
  );
  if (!moving) return still;
  return (
    <>
      {still}
      <SafeImage
        source={moving}
        // The still picture lies below.
        fallback={null}
        style={[StyleSheet.absoluteFill, circle]}
        contentFit="cover"
        autoplay
        recyclingKey={moving}
        priority="high"
        cachePolicy="memory-disk"
        transition={0}
      />
    </>
  );
}

interface StillProps {
  content: AvatarContent;
  person: AvatarPerson;
  circle: Circle;
  fades: boolean;
}

function Still({ content, person, circle, fades }: StillProps) {
  switch (content.kind) {
    case 'anonymous':
      return (
        <View style={[styles.tile, styles.anonymous, circle]}>
          <Icon name="help" size={circle.width * 0.55} color={ZefaTokens.colors.purpleGlow} />
        </View>
      );
    case 'shipped':
      return (
        <Image
          source={DEFAULT_AVATAR_ASSETS[content.key]}
          style={circle}
          contentFit="cover"
          cachePolicy="memory"
          transition={0}
        />
      );
    case 'photo': {
      const side = circle.width <= 48 ? 64 : 128;
      return (
        <SafeImage
          source={getOptimizedImageUrl(content.uri, { width: side, height: side })}
          // Without the key, a reused row shows the previous person's face until the new one has loaded.
          recyclingKey={content.uri}
          style={[styles.photo, circle]}
          contentFit="cover"
          cachePolicy="memory-disk"
          transition={fades ? CROSS_FADE_MS : 0}
          fallback={<InitialsTile person={person} circle={circle} />}
        />
      );
    }
    case 'cartoon':
      return <CartoonTile face={content.face} circle={circle} />;
    case 'initials':
      return <InitialsTile person={person} circle={circle} />;
  }
}

const NO_BACKGROUND = undefined;

function CartoonTile({ face, circle }: { face: CartoonFace; circle: Circle }) {
  const id = useId().replace(/\W/g, '_');
  return (
    <View style={[styles.tile, styles.cartoon, circle]}>
      <SvgXml xml={cartoonFace(face, NO_BACKGROUND, id)} width={circle.width} height={circle.height} />
    </View>
  );
}

function InitialsTile({ person, circle }: { person: AvatarPerson; circle: Circle }) {
  const initials = initialsOf(person.label, person.userId);
  if (!initials) {
    return (
      <View style={[styles.tile, styles.unknown, circle]}>
        <Icon name="person" size={circle.width * 0.55} color={white(0.7)} />
      </View>
    );
  }
  const fontSize = circle.width * 0.4;
  return (
    <View style={[styles.tile, SHADE, circle, { backgroundColor: initials.color }]}>
      <Text allowFontScaling={false} style={[styles.initials, { fontSize, lineHeight: fontSize * 1.4 }]}>
        {initials.text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  anonymous: { backgroundColor: '#1e1b4b' },
  unknown: { backgroundColor: colors.surface.strong },
  cartoon: { backgroundColor: colors.background.elevated },
  photo: { backgroundColor: colors.surface.picture },
  initials: {
    color: colors.text.primary,
    fontWeight: '700',
    textShadowColor: 'rgba(0, 0, 0, 0.35)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 2,
  },
});
