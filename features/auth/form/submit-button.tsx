/*
 * Fits the shared gold button to these forms: the small size on compact screens, the medium one on
 * others, and a little space above.
 */
import { StyleSheet } from 'react-native';
import { ZefaGoldButton } from '@/ui/gold-button';
import { isCompact, sized } from './auth-size';

interface Props {
  title: string;
  loading: boolean;
  disabled: boolean;
  onPress: () => void;
}

export const SubmitButton = ({ title, loading, disabled, onPress }: Props) => (
  <ZefaGoldButton
    title={title}
    size={isCompact ? 'sm' : 'md'}
    loading={loading}
    disabled={disabled}
    onPress={onPress}
    style={styles.button}
  />
);

const styles = StyleSheet.create({
  button: { marginTop: sized(2, 4) },
});
