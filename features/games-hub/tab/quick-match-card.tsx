import { Image } from 'expo-image';
import { useState } from 'react';
import { View } from 'react-native';
import { WithFlash } from '@/features/matching/with-flash';
import { GAME_ICONS } from '@/features/room-activities/game-icons';
import { tapLightly } from '@/lib/platform/haptics';
import { diagonal, down, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { type MatchGameId, QUICK_MATCHES } from './lists';
import { tabStyles } from './styles';

const surface = gradient(
  'radial-gradient(circle at 88% 0%, rgba(255, 140, 226, 0.5), rgba(255, 140, 226, 0) 62%)',
  diagonal(['#5A2BD0', '#2C1280']),
);
const gold = gradient(down([hues.amber[200], '#FFB52E', '#F08A12']));

export function QuickMatchCard({ onStart }: { onStart: (game: MatchGameId) => void }) {
  const [chosen, setChosen] = useState<MatchGameId>('pool');
  const styles = tabStyles(useScale().scale);
  return (
    <View style={[styles.quick, surface]}>
      <View>
        <Text accessibilityRole="header" style={styles.quickTitle}>
          ⚡ QUICK MATCH
        </Text>
        <Text style={styles.quickLine}>Jump into a live game instantly</Text>
      </View>
      <View style={styles.pills}>
        {QUICK_MATCHES.map(({ id, label }) => {
          const isChosen = id === chosen;
          return (
            <Pressable
              key={id}
              accessibilityLabel={label}
              accessibilityState={{ selected: isChosen }}
              onPress={() => {
                tapLightly();
                setChosen(id);
              }}
              style={[styles.pill, isChosen && styles.pillChosen]}
            >
              <Image source={GAME_ICONS[id]} contentFit="contain" style={styles.pillIcon} />
              <Text
                numberOfLines={1}
                maxFontSizeMultiplier={1}
                style={[styles.pillLabel, isChosen && styles.pillLabelChosen]}
              >
                {label}
              </Text>
            </Pressable>
          );
        })}
      </View>
      <Pressable
        onPress={() => onStart(chosen)}
        style={[styles.start, gold]}
        pressedOpacity={0.85}
        pressedScale={0.98}
      >
        <Text numberOfLines={1} style={styles.startText}>
          <WithFlash text={`START MATCHING (${chosen.toUpperCase()}) ⚡`} />
        </Text>
      </Pressable>
    </View>
  );
}
