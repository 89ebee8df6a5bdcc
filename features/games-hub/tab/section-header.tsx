import { View } from 'react-native';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { tabStyles } from './styles';

export function SectionHeader({ title, subtitle }: { title: string; subtitle: string }) {
  const styles = tabStyles(useScale().scale);
  return (
    <View style={styles.section}>
      <Text accessibilityRole="header" style={styles.sectionTitle}>
        {title}
      </Text>
      <Text style={styles.sectionSubtitle}>{subtitle}</Text>
    </View>
  );
}
