import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { friendsQuery, setFollowed } from '@/features/social/relations';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { outcomeOf } from '@/lib/api/server-error';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';

interface StrangerBannerProps {
  userId: string;
  name: string;
  onBlock: () => void;
  notify: (title: string, text: string) => void;
}

/** Warning above a chat with somebody who is not a friend. */
export function StrangerBanner({ userId, name, onBlock, notify }: StrangerBannerProps) {
  const { t } = useTranslation('chat');
  const { data: friends } = useQuery(friendsQuery);
  const { busy, run } = useOneAtATime();
  if (friends?.some((friend) => friend.userId === userId)) return null;
  const follow = () =>
    run(async () => {
      try {
        await setFollowed(userId, true);
        notify('Connected', `You are now following ${name}!`);
      } catch (error) {
        const { title, message } = outcomeOf(error, 'Error', 'Could not connect');
        notify(title, message);
      }
    });
  return (
    <View style={styles.stranger}>
      <Text style={styles.strangerText}>{`${name} is not in your friends list.`}</Text>
      <View style={styles.answers}>
        <Pressable disabled={busy} onPress={() => void follow()} style={[styles.answer, styles.add]}>
          <Text style={styles.addText}>{`✓ ${t('addFriend')}`}</Text>
        </Pressable>
        <Pressable onPress={onBlock} style={styles.answer}>
          <Text style={styles.answerText}>{`🚫 ${t('block')}`}</Text>
        </Pressable>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  stranger: {
    gap: 8,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderBottomWidth: 1,
    borderBottomColor: 'rgba(255, 201, 60, 0.25)',
    backgroundColor: 'rgba(255, 201, 60, 0.08)',
  },
  strangerText: { fontSize: 13, lineHeight: 18, color: '#f3e4bd' },
  answers: { flexDirection: 'row', gap: 8 },
  answer: {
    minHeight: 36,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 18,
    backgroundColor: colors.surface.strong,
  },
  add: { backgroundColor: colors.accent.gold },
  addText: { fontSize: 13, lineHeight: 18, fontWeight: '800', color: colors.onGold },
  answerText: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: colors.text.bright },
});
