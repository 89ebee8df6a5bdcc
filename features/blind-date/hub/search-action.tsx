import { LinearGradient } from 'expo-linear-gradient';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { SearchingHeart } from './searching-heart';
import { hubStyles } from './styles';
import type { DateSearch } from './use-date-search';

/** The button that starts a search, or the state of the running one. */
export function SearchAction({ search }: { search: DateSearch }) {
  const { t } = useTranslation();
  const { scale, s } = useScale();
  const styles = hubStyles(scale);
  if (search.isPaused)
    return (
      <View style={styles.paused}>
        <Icon name="time" size={s(24)} color="#ffd591" />
        <Text style={styles.pausedText}>{t('blindDatePausedNotice')}</Text>
      </View>
    );
  if (search.isSearching)
    return (
      <View style={styles.searching}>
        <SearchingHeart />
        <Text style={styles.searchingTitle}>{t('searchingMatch')}</Text>
        <Text style={styles.searchingHint}>{t('blindDateSearchingHint')}</Text>
        <Pressable
          disabled={search.isLeaving}
          onPress={search.leave}
          style={({ pressed }) => [styles.cancel, (pressed || search.isLeaving) && styles.pressed]}
        >
          <Icon name="close-circle" size={s(20)} color="#ffd0ea" />
          <Text style={styles.cancelText}>{t('cancel')}</Text>
        </Pressable>
      </View>
    );
  const label = t(search.goBack ? 'returnToDate' : 'findBlindDate');
  return (
    <Pressable
      accessibilityLabel={label}
      disabled={search.isJoining}
      onPress={search.goBack ?? search.join}
      style={({ pressed }) => [styles.find, pressed && styles.pressed]}
    >
      <LinearGradient
        colors={['#ff8ac4', '#f0328c', '#a21caf']}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={styles.findBody}
      >
        {search.isJoining ? (
          <ActivityIndicator color={hues.white} />
        ) : (
          <>
            <Icon name="heart" size={s(28)} />
            <Text numberOfLines={1} adjustsFontSizeToFit style={styles.findText}>
              {label}
            </Text>
          </>
        )}
      </LinearGradient>
    </Pressable>
  );
}
