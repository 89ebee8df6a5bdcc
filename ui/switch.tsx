import { Switch as PlainSwitch, type SwitchProps } from 'react-native';

/** A switch. `thumbColor` also holds in browsers while it is on: they have a property of their own for that. */
export const Switch = (props: SwitchProps) => (
  <PlainSwitch {...props} {...{ activeThumbColor: props.thumbColor }} />
);
