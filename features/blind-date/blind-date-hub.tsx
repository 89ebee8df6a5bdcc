import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { Redirect } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet, View } from 'react-native';
import { UserProfilePopoutModal } from '@/features/social/user-card';
import { getUserById } from '@/features/users/api';
import { goBackOrParent } from '@/lib/navigation';
import type { UserIdentity } from '@/shared/wire/identity';
import type { PastDate } from '@/shared/wire/matching';
import { useAuthStore } from '@/store/auth.store';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { GoldRefreshControl } from '@/ui/primitives/gold-refresh-control';
import { Loaded } from '@/ui/primitives/loaded';
import { useBottomInset, useTopInset } from '@/ui/safe-insets';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { PastDateRow } from './hub/past-date-row';
import { SearchAction } from './hub/search-action';
import { hubStyles } from './hub/styles';
import { useDateSearch } from './hub/use-date-search';
import { Hero, Steps } from './hub/welcome';

interface BlindDateHubProps {
  isModal?: boolean;
  onClose?: () => void;
}

/** Here the user searches for a blind date, and sees past ones. */
export function BlindDateHub(props: BlindDateHubProps) {
  const isSignedIn = useAuthStore((state) => state.userId !== null);
  return isSignedIn ? <Hub {...props} /> : <Redirect href="/login" />;
}

function Hub({ isModal = false, onClose }: BlindDateHubProps) {
  const { t } = useTranslation();
  const { scale, s } = useScale();
  const styles = hubStyles(scale);
  const top = useTopInset(12);
  const bottom = useBottomInset(16);
  const search = useDateSearch();
  const myUserId = useAuthStore((state) => state.userId);
  const [shown, setShown] = useState<UserIdentity | null>(null);
  const goBack = () => (onClose ? onClose() : goBackOrParent('/(tabs)'));

  const open = async ({ partner }: PastDate) => {
    const { userId, name, avatar, level } = partner;
    if (!userId) return;
    const known = {
      userId,
      username: name ?? '',
      displayName: name ?? '',
      avatarUrl: avatar,
      blueLevel: level || 1,
    };
    setShown(known);
    const whole = await getUserById(userId).catch(() => null);
    // Meanwhile the profile may have been closed, or another one opened.
    if (whole) setShown((held) => (held?.userId === userId ? whole : held));
  };

  return (
    <LinearGradient colors={['#3d0d4e', '#1e0736', '#0c0318']} style={StyleSheet.absoluteFill}>
      <View style={[styles.header, { paddingTop: top }]}>
        <Pressable
          accessibilityLabel={isModal ? 'Close Blind Date' : 'Go back'}
          hitSlop={6}
          onPress={goBack}
          style={({ pressed }) => [styles.back, pressed && styles.pressed]}
        >
          <Icon name={isModal ? 'close' : 'chevron-back'} size={24} />
        </Pressable>
        <View style={styles.titleLine}>
          <Icon name="heart" size={s(26)} color="#ff5fae" />
          <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
            {t('blindDateTitle')}
          </Text>
        </View>
        <View style={{ width: 40 }} />
      </View>
      <FlatList
        data={search.dates}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => <PastDateRow date={item} onOpen={open} />}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.list, { paddingBottom: bottom + s(20) }]}
        refreshControl={<GoldRefreshControl refreshing={search.isLoading} onRefresh={search.refresh} />}
        ListHeaderComponent={
          <>
            <Hero />
            <View style={styles.action}>
              <SearchAction search={search} />
              {search.error && <Text style={styles.error}>{search.error}</Text>}
            </View>
            <Text accessibilityRole="header" style={styles.section}>
              {t('blindDateHowTitle')}
            </Text>
            <Steps />
            <Text accessibilityRole="header" style={styles.section}>
              {t('dateHistory')}
            </Text>
          </>
        }
        ListEmptyComponent={
          <Loaded of={search.history} waiting={null}>
            <NoDates />
          </Loaded>
        }
      />
      <UserProfilePopoutModal
        visible={shown !== null}
        user={shown}
        roomOwnerId=""
        isSelf={shown?.userId === myUserId}
        onClose={() => setShown(null)}
        onLeave={onClose}
      />
    </LinearGradient>
  );
}

function NoDates() {
  const { t } = useTranslation();
  const { scale } = useScale();
  const styles = hubStyles(scale);
  return (
    <View style={styles.empty}>
      <Image source={require('@/assets/games/icons/blind-date.webp')} style={styles.emptyPicture} />
      <Text style={styles.emptyTitle}>{t('noHistoryYet')}</Text>
      <Text style={styles.emptyText}>{t('noHistorySubtitle')}</Text>
    </View>
  );
}
