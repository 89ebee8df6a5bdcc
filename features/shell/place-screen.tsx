import { StyleSheet, View } from 'react-native';
import { goBackOrParent } from '@/lib/navigation';
import { Icon } from '@/ui/icon';
import { EmptyState } from '@/ui/primitives/empty-state';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { colors } from '@/ui/theme';
import { type PlaceName, places } from './places';

/** Stands where a screen is still missing: says so, and leads back. */
export function PlaceScreen({ place }: { place: PlaceName }) {
  const { title, icon, line } = places[place];
  const leave = () => goBackOrParent('/(tabs)');
  return (
    <ScreenContainer title={title} onBack={leave}>
      <View style={styles.body}>
        <EmptyState
          icon={<Halo name={icon} />}
          title="Opening soon"
          description={line}
          actionLabel="Go back"
          onAction={leave}
        />
      </View>
    </ScreenContainer>
  );
}

const Halo = ({ name }: { name: (typeof places)[PlaceName]['icon'] }) => (
  <Icon name={name} size={32} color={colors.accent.gold} />
);

const styles = StyleSheet.create({ body: { flex: 1, justifyContent: 'center' } });
