import { StyleSheet, View } from 'react-native';
import { AppModal } from '@/ui/app-modal';
import { BlindDateHub } from './blind-date-hub';

/** The hub as a sheet in a room. */
export const BlindDateSheet = ({ onClose }: { onClose: () => void }) => (
  <AppModal visible animationType="slide" onClose={onClose}>
    <View style={styles.sheet}>
      <BlindDateHub isModal onClose={onClose} />
    </View>
  </AppModal>
);

const styles = StyleSheet.create({ sheet: { flex: 1 } });
