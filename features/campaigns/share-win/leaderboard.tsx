/*
 * Draws the ranking card from a load state that the caller passes in, so it starts no request
 * itself. Once the data is there, each creator becomes a row in the order received, with that
 * creator's posts listed below. Nothing is sorted or counted here, because the rank comes with the
 * data. A tap on a post opens it only if its address passes the check for web links.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { listOf } from '@/lib/api/json';
import { formatNumber } from '@/lib/formatters';
import { openWebPage } from '@/lib/platform/web-page';
import type { ShareCreator, ShareLeaderboard } from '@/shared/wire/share-promo';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { type Load, Loaded } from '@/ui/primitives/loaded';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { isWebLink, withoutWebPrefix } from './links';
import { PlatformLogo } from './platform-logo';
import { styles as shared } from './styles';

/**
 * Indexed by rank minus one, as ranks count from 1: rank 1 gives the gold medal, while rank 4
 * finds nothing and is shown as "#4".
 */
const MEDALS = ['🥇', '🥈', '🥉'];

/** The creators with the most views, and their posts. */
export function Leaderboard({ of }: { of: Load<ShareLeaderboard> }) {
  // A missing top10 becomes an empty list below, so both cases show the text for no rankings.
  const { t } = useTranslation('common');
  return (
    <View style={shared.card}>
      <Text accessibilityRole="header" style={shared.heading}>
        {t('shareWinLeaderboard')}
      </Text>
      <Loaded of={of}>
        {({ top10 = [] }) =>
          top10.length > 0 ? (
            top10.map((creator, index) => (
              <Creator key={creator.userId} creator={creator} isFirst={index === 0} />
            ))
          ) : (
            <Text style={shared.empty}>{t('shareWinNoRankings')}</Text>
          )
        }
      </Loaded>
    </View>
  );
}

/**
 * The flag isFirst follows the place in the list, not the rank, as it only removes the dividing
 * line above the top row.
 */
function Creator({ creator, isFirst }: { creator: ShareCreator; isFirst: boolean }) {
  const { t } = useTranslation('common');
  const { rank, user, userId, approvedCount, posts = [], score } = creator;
  // Empty names are skipped as well as missing ones, because || is used and not ??. The last
  // resort is the end of the id: 'a1b2c3d4e5f6' is shown as 'd4e5f6', and an id of six characters
  // or fewer is shown whole.
  const name = user?.displayName || user?.username || String(userId).slice(-6);
  return (
    <View style={[shared.row, isFirst && shared.firstRow]}>
      <View style={shared.line}>
        <Text style={styles.rank}>{MEDALS[rank - 1] ?? `#${rank}`}</Text>
        <Avatar uri={user?.avatar} label={name} userId={userId} size={40} animated={false} />
        <View style={styles.words}>
          <Text numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          <Text style={styles.count}>{t('shareWinApprovedCount', { posts: approvedCount })}</Text>
        </View>
        <View style={styles.score}>
          <Text style={styles.views}>{formatNumber(score)}</Text>
          <Text style={styles.count}>{t('shareWinViewsUnit')}</Text>
        </View>
      </View>
      {listOf(posts).map(({ id, platform, url, views }) => (
        <Pressable
          key={id}
          accessibilityRole="link"
          accessibilityLabel={`Open ${platform} post`}
          onPress={() => {
            // Any other kind of address is still listed, but a tap on it does nothing. The full
            // address is opened, although the row shows it without its prefix.
            if (isWebLink(url)) openWebPage(url);
          }}
          style={styles.post}
        >
          <PlatformLogo platform={platform} size={18} />
          <Text numberOfLines={1} style={styles.link}>
            {withoutWebPrefix(url)}
          </Text>
          <Text style={styles.postViews}>{formatNumber(views)}</Text>
        </Pressable>
      ))}
    </View>
  );
}

/**
 * The margin of 41 before a post is the rank's width of 32 plus the gap of 9 in the shared line,
 * so posts start level with the avatar.
 */
const styles = StyleSheet.create({
  rank: {
    minWidth: 32,
    color: hues.lilac[200],
    fontSize: 17,
    lineHeight: 24,
    fontWeight: '800',
    textAlign: 'center',
  },
  words: { flex: 1 },
  name: { color: hues.white, fontSize: 14.5, lineHeight: 20, fontWeight: '700' },
  count: { color: '#9d90bd', fontSize: 11, lineHeight: 15 },
  score: { alignItems: 'flex-end' },
  views: { color: '#8fe0ff', fontSize: 15, lineHeight: 20, fontWeight: '800' },
  post: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 34,
    marginStart: 41,
    paddingHorizontal: 9,
    borderRadius: 11,
    backgroundColor: 'rgba(255, 255, 255, 0.055)',
  },
  link: { flex: 1, color: '#b9d4ff', fontSize: 12, lineHeight: 17 },
  postViews: { color: hues.lilac[200], fontSize: 12, lineHeight: 17, fontWeight: '700' },
});
