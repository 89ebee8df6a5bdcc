/*
 * Builds the frame that signed-out screens put their forms in. A backdrop with two soft glows lies
 * behind a scroll view, whose single column holds the ringed logo, the title, the subtitle and a
 * card with the caller's children. The column is centred while it fits and scrolls once it is
 * taller than the screen. The frame keeps no state of its own; its measurements come from the safe
 * area and from the sizes chosen when the module loads.
 */
import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { StatusBar } from 'expo-status-bar';
import { type ReactNode, useId } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import Svg, { Circle, Defs, RadialGradient, Stop } from 'react-native-svg';
import { KeyboardAwareScrollView } from '@/lib/platform/keyboard';
import { PartyBackdrop } from '@/ui/party-backdrop';
import { Text } from '@/ui/text';
import { colors, fonts, ZefaTokens } from '@/ui/theme';
import { columnWidth, sized } from './form/auth-size';

interface Props {
  title: string;
  subtitle: string;
  /** Maximum number of lines of the subtitle. */
  subtitleLines?: number;
  /** The content of the form card. */
  children: ReactNode;
}

/**
 * Also serves as the ring's corner radius. That is more than half the ring's width, so the ring
 * stays a full circle: a logo of 60 makes it 66 wide.
 */
const LOGO_SIZE = sized(60, 70);
/**
 * The padding around the logo, through which the gradient behind it shows as a coloured edge.
 */
const RING = 3;

/** The layout of the signed-out screens: the party in the background, the logo, a title and the form card. */
export function AuthScaffold({ title, subtitle, subtitleLines = 2, children }: Props) {
  // The insets are added to the padding of the scrolled content, not to the screen: the form
  // starts clear of the system bars, yet can scroll beneath them.
  const insets = useSafeAreaInsets();
  // With taps set to "handled", a button in the form reacts to the first tap while the keyboard is
  // open. Otherwise that tap would only close the keyboard.
  return (
    <View style={styles.screen}>
      <StatusBar style="light" />
      <PartyBackdrop
        colors={['rgba(29, 11, 54, 0.1)', 'rgba(20, 7, 44, 0.45)', 'rgba(20, 7, 44, 0.2)']}
        locations={[0, 0.4, 1]}
      >
        <Glow color="#FF8F5C" opacity={0.34} size={300} style={styles.goldGlow} />
        <Glow color={ZefaTokens.colors.neonPink} opacity={0.3} size={380} style={styles.pinkGlow} />
      </PartyBackdrop>
      <KeyboardAwareScrollView
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[
          styles.content,
          { paddingTop: insets.top + sized(12, 24), paddingBottom: insets.bottom + sized(12, 24) },
        ]}
      >
        <View style={styles.column}>
          <LinearGradient
            colors={[colors.accent.gold, '#F58F1E', colors.accent.purple]}
            start={{ x: 0.1, y: 0 }}
            end={{ x: 0.9, y: 1 }}
            style={styles.ring}
          >
            <Image
              source={require('@/assets/logo.jpeg')}
              accessibilityLabel="Tavrio Logo"
              style={styles.logo}
              priority="high"
              cachePolicy="memory-disk"
            />
          </LinearGradient>
          <Text accessibilityRole="header" style={styles.title}>
            {title}
          </Text>
          <Text numberOfLines={subtitleLines} style={styles.subtitle}>
            {subtitle}
          </Text>
          <LinearGradient colors={['rgba(66, 32, 122, 0.74)', 'rgba(24, 10, 52, 0.84)']} style={styles.card}>
            {children}
          </LinearGradient>
        </View>
      </KeyboardAwareScrollView>
    </View>
  );
}

interface GlowProps {
  color: string;
  opacity: number;
  size: number;
  /**
   * Applied after the absolute positioning, and used to place the glow within the backdrop.
   */
  style: object;
}

/**
 * The circle has radius 1 in a view box of 2 by 2, so it fills the square at any size and fades to
 * nothing at its rim. Characters other than letters, digits and underscores are replaced in the
 * id, as they could break the url() reference: ":r1:" becomes "_r1_".
 */
function Glow({ color, opacity, size, style }: GlowProps) {
  // Browsers look up gradients by id in the whole page, where a covered screen may use the same one.
  const id = useId().replace(/\W/g, '_');
  return (
    <Svg width={size} height={size} viewBox="0 0 2 2" style={[styles.glow, style]}>
      <Defs>
        <RadialGradient id={id}>
          <Stop offset="0" stopColor={color} stopOpacity={opacity} />
          <Stop offset="1" stopColor={color} stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Circle cx={1} cy={1} r={1} fill={`url(#${id})`} />
    </Svg>
  );
}

/**
 * The content's flexGrow is what makes centring possible: without it the content would be only as
 * tall as the form and sit at the top. The negative offsets push the glows partly over the edge,
 * so the pink one, 380 in size, shows 220 across and 260 down at most.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.background.base },
  glow: { position: 'absolute' },
  goldGlow: { top: -40, alignSelf: 'center' },
  pinkGlow: { bottom: -120, right: -160 },
  content: { flexGrow: 1, justifyContent: 'center', alignItems: 'center', paddingHorizontal: sized(16, 20) },
  column: { width: '100%', maxWidth: columnWidth, alignItems: 'center' },
  ring: {
    padding: RING,
    borderRadius: LOGO_SIZE,
    boxShadow: '0px 4px 28px rgba(255, 200, 77, 0.4)',
  },
  logo: { width: LOGO_SIZE, height: LOGO_SIZE, borderRadius: LOGO_SIZE / 2 },
  title: {
    marginTop: sized(6, 12),
    fontFamily: fonts.displayBold,
    fontSize: sized(20, 23),
    lineHeight: sized(28, 32),
    color: colors.text.primary,
    textAlign: 'center',
  },
  subtitle: {
    fontSize: sized(13, 14),
    lineHeight: sized(18, 20),
    color: ZefaTokens.colors.textSecondary,
    textAlign: 'center',
  },
  card: {
    width: '100%',
    marginTop: sized(12, 20),
    padding: sized(14, 20),
    borderRadius: 24,
    borderWidth: 1,
    borderColor: ZefaTokens.colors.borderGlass,
    boxShadow: '0px 16px 40px rgba(5, 1, 14, 0.55), inset 0px 1px 0px rgba(255, 255, 255, 0.1)',
  },
});
