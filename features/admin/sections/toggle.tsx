import { Switch } from 'react-native';
import { hues } from '@/ui/theme';

interface ToggleProps {
  label: string;
  value: boolean;
  onChange: (value: boolean) => void;
}

/** In browsers, the switch has separate props for its colours when on. */
const webThumb = { activeThumbColor: hues.white, activeTrackColor: '#c8952c' };

export const Toggle = ({ label, value, onChange }: ToggleProps) => (
  <Switch
    accessibilityLabel={label}
    value={value}
    trackColor={{ true: '#c8952c', false: '#453b62' }}
    thumbColor={hues.white}
    onValueChange={onChange}
    {...webThumb}
  />
);
