/*
 * Turns the state of a search into the lines and large messages above the results. The open tab
 * decides which list counts as found and which one counts as elsewhere. Each message has its own
 * condition rather than being one branch of a chain, so a notice about the rate limit can stand
 * above a spinner or another message.
 */
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { tick } from '@/lib/platform/haptics';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import type { useUniversalSearch } from '../use-universal-search';

type Search = ReturnType<typeof useUniversalSearch>;

/** Messages about the state of the search. */
export function StateLines({ search }: { search: Search }) {
  const { t } = useTranslation('rooms');
  const { query, activeTab, counts, isLoading } = search;
  const isRooms = activeTab === 'rooms';
  // Only the open tab is looked at: rooms that were found don't prevent the message that no people
  // were found.
  const found = isRooms ? search.rooms : search.users;
  const foundElsewhere = isRooms ? counts.people : counts.rooms;
  // An empty list alone isn't enough, because it is also empty before the first answer. Without
  // `isAnswered`, the user would read that nothing was found while still typing.
  const isNothingFound = search.isAnswered && found.length === 0;
  // Switches to the tab that has results. This swaps `found` and `foundElsewhere` on the next
  // render, so the hint goes away once the list of that tab has items.
  const goThere = () => {
    tick();
    search.setActiveTab(isRooms ? 'people' : 'rooms');
  };
  // An empty answer leads to one of two messages. With no rooms but 3 people, the rooms tab shows
  // a hint with the count 3 that opens the people tab; with 0 people it says that no rooms were
  // found. An error is shown only while the open list is empty, so a failure that comes after
  // results doesn't put a large message above them.
  return (
    <>
      {search.rateLimited && (
        <View style={[styles.line, styles.slow]}>
          <Icon name="time-outline" size={18} color={colors.status.warning} />
          <Text style={[styles.text, styles.slowText]}>{t('searchRateLimited')}</Text>
        </View>
      )}
      {query.trim() === '' && <LargeMessage icon="globe-outline" text={t('searchPrompt')} />}
      {search.isUnderMinChars && <LargeMessage icon="pencil" text={t('keepTypingHint')} />}
      {isLoading && (
        <View style={styles.line}>
          <ActivityIndicator size="small" color={colors.accent.gold} />
          <Text style={styles.text}>{t('searching')}</Text>
        </View>
      )}
      {isNothingFound && foundElsewhere > 0 && (
        <Pressable onPress={goThere} style={[styles.line, styles.elsewhere]}>
          <Icon name="arrow-forward" size={18} color="#d8b4fe" />
          <Text style={[styles.text, styles.elsewhereText]}>
            {t(isRooms ? 'peopleFoundHint' : 'roomsFoundHint', { count: foundElsewhere })}
          </Text>
        </Pressable>
      )}
      {search.error !== null && found.length === 0 && (
        <Pressable onPress={search.retry}>
          <LargeMessage icon="refresh" text={`${t('common:unableToLoad')} · ${t('retry')}`} />
        </Pressable>
      )}
      {isNothingFound && foundElsewhere === 0 && (
        <LargeMessage icon="search" text={t(isRooms ? 'noRoomsFound' : 'noPeopleFound')} />
      )}
    </>
  );
}

/** A message that replaces the results. */
const LargeMessage = ({ icon, text }: { icon: IconName; text: string }) => (
  <View style={styles.block}>
    <View style={styles.disc}>
      <Icon name={icon} size={30} color="#d8b4fe" />
    </View>
    <Text style={styles.blockText}>{text}</Text>
  </View>
);

/**
 * `line` is the base of the small notices, and `slow` and `elsewhere` come after it in the style
 * arrays so that their backgrounds win.
 */
const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginTop: 10,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: 14,
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  block: { alignItems: 'center', gap: 14, paddingTop: 36, paddingHorizontal: 24 },
  disc: {
    width: 72,
    height: 72,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 36,
    borderWidth: 1,
    borderColor: 'rgba(168, 85, 247, 0.45)',
    backgroundColor: 'rgba(168, 85, 247, 0.16)',
    boxShadow: '0px 0px 30px rgba(168, 85, 247, 0.3)',
  },
  blockText: { maxWidth: 280, fontSize: 14.5, lineHeight: 21, color: hues.lilac[300], textAlign: 'center' },
  text: { flex: 1, fontSize: 13.5, lineHeight: 19, color: hues.lilac[300] },
  slow: { backgroundColor: 'rgba(255, 176, 32, 0.14)' },
  slowText: { color: '#ffd48a' },
  elsewhere: {
    backgroundColor: 'rgba(168, 85, 247, 0.2)',
    borderWidth: 1,
    borderColor: 'rgba(168, 85, 247, 0.4)',
  },
  elsewhereText: { fontWeight: '700', color: hues.lilac[100] },
});
