// The user's own tab: a summary of their profile, their balances, and links to everything else.
import { router, useFocusEffect, useLocalSearchParams } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { areModalsCovered } from '@/lib/platform/back-handler';
import { tapLightly } from '@/lib/platform/haptics';
import { refreshAll } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { whenIdle } from '@/lib/when-idle';
import { AppBackground } from '@/ui/app-background';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { GoldRefreshControl } from '@/ui/primitives/gold-refresh-control';
import { useBottomInset } from '@/ui/safe-insets';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { EntertainmentHub, Services, Shortcuts } from './me/doors';
import { type MeSheet, MeSheets } from './me/me-sheets';
import { getProfileStyles, NARROW, type ProfileStyles } from './me/me-styles';
import { OwnCard } from './me/own-card';
import { useMe } from './me/use-me';
import { WalletCard } from './me/wallet-card';

/** The tab bar covers this much of the screen's end. */
const TAB_BAR = 110;

/**
 * A single state value, `sheet`, decides what lies over the tab. The header, the cards and the
 * links only set it, and `MeSheets` draws the sheet it names, so opening one sheet replaces the
 * one before. Sheets can also replace each other, since `MeSheets` gets the same setter.
 */
export function ProfileScreen() {
  const { t } = useTranslation('profile');
  const { scale, width } = useScale();
  const insets = useSafeAreaInsets();
  // The end of the list is padded by `TAB_BAR` plus the larger of this value and the raw inset,
  // not by their sum. With 32 here and an inset of 34, the padding is 110 + 34 = 144.
  const bottom = useBottomInset(32);
  const { userId, own, standing, counts } = useMe();
  const { edit } = useLocalSearchParams<{ edit?: string }>();
  const [sheet, setSheet] = useState<MeSheet | null>(null);
  const [isRefreshing, setRefreshing] = useState(false);
  const styles = getProfileStyles(scale);
  const isNarrow = width <= NARROW;

  // A link with `edit=1` opens the editor. The parameter is then cleared, because the effect runs
  // only when its value changes: if it stayed at '1', a second such link would change nothing and
  // the editor would stay closed.
  useEffect(() => {
    if (edit !== '1') return;
    setSheet('edit');
    router.setParams({ edit: undefined });
  }, [edit]);

  // Runs each time the tab gains focus, and again if `userId` changes while it has focus. Without
  // `useCallback`, each render would pass a new function and start another refresh.
  useFocusEffect(
    useCallback(() => {
      // The refresh waits for an idle moment, and leaving the tab before then cancels it.
      const cancel = whenIdle(
        () =>
          void refreshAll([
            APP_QUERY_KEYS.user.progression,
            APP_QUERY_KEYS.user.wallet,
            APP_QUERY_KEYS.user.records(userId),
            APP_QUERY_KEYS.people.followStats,
          ]),
      );
      return () => {
        cancel();
        // A notification may have led away from the editor. On phones, it returns with what was typed.
        setSheet((open) => (open === 'edit' && areModalsCovered ? open : null));
      };
    }, [userId]),
  );

  // The spinner has its own flag, so it appears only for a pull and not for the refresh that runs
  // on focus.
  const pull = async () => {
    setRefreshing(true);
    await refreshAll([
      APP_QUERY_KEYS.user.records(),
      APP_QUERY_KEYS.bootstrap,
      APP_QUERY_KEYS.people.followStats,
      APP_QUERY_KEYS.people.friends,
    ]);
    setRefreshing(false);
  };
  const openProfile = () => {
    // Without a user id there is no profile route to build, so the tap does nothing.
    if (userId) router.push({ pathname: '/user/[id]', params: { id: userId } });
  };
  const side = isNarrow ? 12 : 16;
  return (
    <AppBackground>
      <ScrollView
        showsVerticalScrollIndicator={false}
        refreshControl={<GoldRefreshControl refreshing={isRefreshing} onRefresh={() => void pull()} />}
        contentContainerStyle={{
          paddingTop: insets.top + 12,
          paddingBottom: TAB_BAR + Math.max(bottom, insets.bottom),
          paddingHorizontal: side,
        }}
      >
        <View style={styles.top}>
          <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
            {t('myProfile')}
          </Text>
          <Icon name="sparkles" size={18} color={colors.accent.gold} />
          <View style={styles.grow} />
          <RoundButton
            icon="create-outline"
            label={t('editProfile')}
            onPress={() => setSheet('edit')}
            styles={styles}
          />
          <RoundButton
            icon="notifications-outline"
            label={t('notifications')}
            hasDot
            onPress={() => router.push('/notifications')}
            styles={styles}
          />
        </View>
        <View style={styles.cards}>
          <OwnCard
            userId={userId}
            own={own}
            standing={standing}
            counts={(['following', 'followers', 'friends', 'visitors'] as const).map((key) => ({
              key,
              value: counts[key],
              // Each key is also the name of a sheet, so it can be passed on unchanged. `as const`
              // keeps the keys as literals, which `setSheet` requires.
              onPress: () => setSheet(key),
            }))}
            onOpenProfile={openProfile}
            styles={styles}
          />
          <WalletCard onOpen={setSheet} styles={styles} />
          <Shortcuts onOpenProfile={openProfile} styles={styles} />
          <EntertainmentHub onOpen={setSheet} isNarrow={isNarrow} styles={styles} />
          <Services standing={standing} onOpen={setSheet} styles={styles} />
        </View>
      </ScrollView>
      <MeSheets own={own} open={sheet} onOpen={setSheet} onClose={() => setSheet(null)} />
    </AppBackground>
  );
}

interface RoundButtonProps {
  icon: IconName;
  label: string;
  hasDot?: boolean;
  onPress: () => void;
  styles: ProfileStyles;
}

/**
 * The button shows no text, so `label` is what a screen reader announces.
 */
const RoundButton = ({ icon, label, hasDot, onPress, styles }: RoundButtonProps) => (
  <Pressable
    accessibilityLabel={label}
    hitSlop={4}
    onPress={() => {
      tapLightly();
      onPress();
    }}
    style={styles.round}
  >
    <Icon name={icon} size={20} color={colors.text.pale} />
    {hasDot && <View style={styles.dot} />}
  </Pressable>
);
