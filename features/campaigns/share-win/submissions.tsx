/*
 * Lists the user's submitted posts from a load state that the caller passes in, and starts no
 * request itself. Each post shows its platform, the state of its review, its link, its views and
 * its day. A tap on the link goes through a helper outside the components, which reports a failure
 * in an alert.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { AppAlert } from '@/lib/alert';
import { textOf } from '@/lib/api/json';
import { formatDay, formatNumber } from '@/lib/formatters';
import { t } from '@/lib/i18n/i18n';
import { openFirstThatWorks } from '@/lib/platform/web-page';
import type { ShareSubmission } from '@/shared/wire/share-promo';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { type Load, Loaded } from '@/ui/primitives/loaded';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { PlatformLogo } from './platform-logo';
import { styles as shared } from './styles';

/**
 * Both the text and the faint background of the label come from these colours. They must be
 * six-digit hex values, as two digits for opacity are added to them.
 */
const STATUS_COLORS: Record<string, string> = {
  pending: hues.amber[500],
  approved: hues.emerald[400],
  rejected: hues.red[500],
};

/**
 * Hooks cannot be used outside a component, so this takes the imported t and names the namespace
 * in each key. The texts are looked up only on failure, hence in the language in use at that
 * moment. Catching the rejection here lets callers ignore the promise.
 */
const open = (url: string) =>
  openFirstThatWorks([url]).catch(() => AppAlert.alert(t('common:error'), t('common:shareWinLinkFailed')));

/** The user's own posts, with the state of their review. */
export function Submissions({ of }: { of: Load<ShareSubmission[]> }) {
  // This t hides the imported one. It is bound to 'common', so its keys need no prefix, and the
  // component renders again when the language changes.
  const { t } = useTranslation('common');
  return (
    <View style={shared.card}>
      <Text accessibilityRole="header" style={shared.heading}>
        {t('shareWinMySubmissions')}
      </Text>
      <Loaded of={of}>
        {(posts) =>
          posts.length > 0 ? (
            posts.map((post, index) => <Submission key={post.id} post={post} isFirst={index === 0} />)
          ) : (
            <Text style={shared.empty}>{t('shareWinNoSubmissions')}</Text>
          )
        }
      </Loaded>
    </View>
  );
}

/**
 * The box with the reason depends on rejectReason alone and not on the status.
 */
function Submission({ post, isFirst }: { post: ShareSubmission; isFirst: boolean }) {
  const { t } = useTranslation('common');
  const { platform, status, url, views, createdAt, rejectReason } = post;
  // A state without an entry is shown in grey. The fallback has six digits too, so that adding
  // '20' below gives a valid colour, '#99999920', at about 13% opacity.
  const color = STATUS_COLORS[status] ?? '#999999';
  return (
    <View style={[shared.row, isFirst && shared.firstRow]}>
      <View style={shared.line}>
        <PlatformLogo platform={platform} />
        <Text style={styles.platform}>{textOf(platform).toUpperCase()}</Text>
        <Text style={[styles.status, { color, backgroundColor: `${color}20` }]}>
          {textOf(status).toUpperCase()}
        </Text>
      </View>
      <Pressable accessibilityRole="link" onPress={() => open(url)} style={styles.link}>
        <Text numberOfLines={1} style={styles.url}>
          {url}
        </Text>
        <Icon name="open-outline" size={15} color="#8fe0ff" />
      </Pressable>
      <View style={styles.facts}>
        <Text style={styles.fact}>{t('shareWinViewsOfPost', { views: formatNumber(views) })}</Text>
        <Text style={styles.fact}>{formatDay(createdAt)}</Text>
      </View>
      {rejectReason && <Text style={styles.reason}>{t('shareWinRefusedFor', { reason: rejectReason })}</Text>}
    </View>
  );
}

/**
 * The platform takes the free width and so pushes the state to the far end. Hiding the overflow is
 * what makes the rounded corners show on a Text with a background on iOS.
 */
const styles = StyleSheet.create({
  platform: { flex: 1, color: hues.white, fontSize: 13, lineHeight: 18, fontWeight: '800' },
  status: {
    paddingHorizontal: 9,
    borderRadius: 9,
    overflow: 'hidden',
    fontSize: 11,
    lineHeight: 20,
    fontWeight: '800',
  },
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 36,
    paddingHorizontal: 10,
    borderRadius: 11,
    backgroundColor: 'rgba(255, 255, 255, 0.055)',
  },
  url: { flex: 1, color: '#b9d4ff', fontSize: 12, lineHeight: 17 },
  facts: { flexDirection: 'row', justifyContent: 'space-between', gap: 10 },
  fact: { color: '#a99bc9', fontSize: 12, lineHeight: 17 },
  reason: {
    padding: 9,
    borderRadius: 10,
    borderWidth: 1,
    borderColor: 'rgba(239, 68, 68, 0.4)',
    overflow: 'hidden',
    backgroundColor: 'rgba(239, 68, 68, 0.12)',
    color: '#ffb4b4',
    fontSize: 12.5,
    lineHeight: 18,
  },
});
