/*
 * Gives the shared switch fixed colours. It holds no state: the parent must pass the value from
 * `onChange` back as `value`.
 */
import { Switch } from '@/ui/switch';
import { hues } from '@/ui/theme';

interface ToggleProps {
  label: string;
  value: boolean;
  onChange: (value: boolean) => void;
}

export const Toggle = ({ label, value, onChange }: ToggleProps) => (
  <Switch
    accessibilityLabel={label}
    value={value}
    trackColor={{ true: '#c8952c', false: '#453b62' }}
    thumbColor={hues.white}
    onValueChange={onChange}
  />
);
