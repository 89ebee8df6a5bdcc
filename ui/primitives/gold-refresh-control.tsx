import { RefreshControl, type RefreshControlProps } from 'react-native';
import { colors } from '../theme';

/** The golden spinner of a list that is pulled down. Passes on the properties that scroll views add. */
export const GoldRefreshControl = (props: RefreshControlProps) => (
  <RefreshControl colors={[colors.accent.gold]} progressBackgroundColor={colors.surface.sheet} {...props} />
);
