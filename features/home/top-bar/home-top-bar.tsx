/*
 * Draws the bar at the top of the home screen: three tabs on one side, and the gift box, search
 * and home buttons on the other. It keeps no state of its own: the caller passes the selected tab
 * and gets each press back through a callback. The window's width and font scale choose one set of
 * sizes from `barSizes`, which the texts, circles, gift box and gaps share. Tabs and buttons alike
 * go through `Press`, which adds the haptic tap and the accessibility data.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useAsset } from '@/lib/assets';
import { tapLightly } from '@/lib/platform/haptics';
import { Icon } from '@/ui/icon';
import { ZefaAnimation } from '@/ui/media/zefa-animation';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts, hues, tint } from '@/ui/theme';
import { barSizeFor, barSizes } from './bar-sizes';

export type HomeTab = 'mine' | 'explore' | 'events';

/**
 * Used both to ask whether the asset is known and to play it, so the two must stay the same.
 */
const GIFT_BOX = 'effects/ui/daily_gift_box';
/** In such a window, larger labels would reach below the buttons. */
const TINY_BELOW = 310;
/**
 * Widens the touch area without moving the layout: a circle of 36 takes touches in an area 44 wide
 * and 52 high.
 */
const HIT_SLOP = { top: 8, bottom: 8, left: 4, right: 4 };
const VIOLET = [hues.purple[500], hues.violet[700]] as const;
const GOLD = [hues.amber[200], hues.amber[500]] as const;

interface HomeTopBarProps {
  tab: HomeTab;
  onTabChange: (tab: HomeTab) => void;
  onSearch: () => void;
  /** The button with the house opens the user's own room. */
  onHome: () => void;
  onReward: () => void;
}

export function HomeTopBar({ tab, onTabChange, onSearch, onHome, onReward }: HomeTopBarProps) {
  const { t } = useTranslation(['common', 'events']);
  const { width, fontScale } = useWindowDimensions();
  // For example, a window 360 wide at font scale 1 is "small", with text of 16 and circles of 32.
  const size = barSizes[barSizeFor(width, fontScale)];
  const circle = { width: size.circle, height: size.circle, borderRadius: size.circle / 2 };
  // `as const` keeps the ids as literals, so that `onTabChange` accepts them. The texts are
  // translated, while the accessibility labels are fixed English.
  const tabs = [
    { id: 'mine', text: t('mine'), label: 'Mine Tab' },
    { id: 'explore', text: t('explore'), label: 'Explore Tab' },
    { id: 'events', text: t('events:events'), label: 'Events Tab' },
  ] as const;

  return (
    <View style={styles.bar}>
      <View style={[styles.tabs, { gap: size.tabGap }]}>
        {tabs.map(({ id, text, label }) => (
          <Press key={id} isSelected={id === tab} label={label} onPress={() => onTabChange(id)}>
            <Text
              numberOfLines={1}
              maxFontSizeMultiplier={width < TINY_BELOW ? 1 : 1.2}
              style={[
                styles.tab,
                { fontSize: size.text, lineHeight: size.text * 1.5 },
                id === tab && styles.selectedTab,
              ]}
            >
              {text}
            </Text>
            <View style={[styles.underline, id === tab && styles.selectedUnderline]} />
          </Press>
        ))}
      </View>
      <View style={[styles.buttons, { gap: size.buttonGap }]}>
        <Press label="Daily Reward Box" onPress={onReward}>
          <GiftBox {...size.box} />
          <View style={styles.badge}>
            <Text allowFontScaling={false} style={styles.badgeText}>
              FREE
            </Text>
          </View>
        </Press>
        <Press label="Search" onPress={onSearch}>
          <LinearGradient colors={VIOLET} style={[styles.circle, circle]}>
            <Icon name="search" size={size.icon} />
          </LinearGradient>
        </Press>
        <Press label="Home" onPress={onHome}>
          <LinearGradient colors={GOLD} style={[styles.circle, styles.golden, circle]}>
            <Icon name="home" size={size.icon} color={colors.onGold} />
          </LinearGradient>
        </Press>
      </View>
    </View>
  );
}

interface PressProps {
  label: string;
  onPress: () => void;
  /**
   * Set for tabs only. The buttons leave it undefined, so they report no selected state.
   */
  isSelected?: boolean;
  children: ReactNode;
}

function Press({ label, onPress, isSelected, children }: PressProps) {
  // The haptic tap comes first, so it does not wait for whatever `onPress` does.
  const press = () => {
    tapLightly();
    onPress();
  };
  return (
    <Pressable
      accessibilityLabel={label}
      accessibilityState={{ selected: isSelected }}
      hitSlop={HIT_SLOP}
      onPress={press}
      style={styles.press}
    >
      {children}
    </Pressable>
  );
}

/**
 * Plays the animation once the asset is known, and until then shows an emoji in a box of the same
 * size, so the bar does not shift when one replaces the other.
 */
function GiftBox(box: { width: number; height: number }) {
  const isKnown = useAsset(GIFT_BOX) !== null;
  if (isKnown) return <ZefaAnimation assetId={GIFT_BOX} format="svga" autoPlay loop style={box} />;
  // The emoji is sized from the box and ignores the user's font scale, so it keeps fitting. At a
  // height of 41 the font is about 25.4 and the line about 34.9.
  return (
    <View style={[styles.plainBox, box]}>
      <Text allowFontScaling={false} style={{ fontSize: box.height * 0.62, lineHeight: box.height * 0.85 }}>
        🎁
      </Text>
    </View>
  );
}

/**
 * Some styles rely on being merged in order: `golden` comes after `circle` to replace its border,
 * and the selected styles come after the plain ones. The underline keeps its height of 3 in
 * unselected tabs too, so choosing a tab changes its color and glow but not the layout. Only
 * `tabs` may shrink, which leaves the buttons at full size in a narrow window.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  tabs: { flexDirection: 'row', flexShrink: 1 },
  tab: { fontFamily: fonts.displaySemiBold, color: colors.text.faint },
  selectedTab: { fontFamily: fonts.displayExtraBold, color: colors.text.bright },
  underline: { alignSelf: 'center', width: '60%', height: 3, borderRadius: 2 },
  selectedUnderline: {
    backgroundColor: colors.accent.gold,
    boxShadow: `0px 0px 8px ${tint(colors.accent.gold, 0.7)}`,
  },
  buttons: { flexDirection: 'row', alignItems: 'center' },
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.border.lilac,
  },
  golden: { borderWidth: 1.5, borderColor: '#fef3c7' },
  plainBox: { alignItems: 'center', justifyContent: 'center' },
  badge: {
    position: 'absolute',
    top: -3,
    end: -3,
    paddingHorizontal: 4,
    borderRadius: 7,
    backgroundColor: colors.status.dangerDeep,
  },
  badgeText: { fontSize: 8, lineHeight: 12, fontWeight: '900', color: colors.text.bright },
  // Gives the focus ring its shape.
  press: { borderRadius: 18 },
});
