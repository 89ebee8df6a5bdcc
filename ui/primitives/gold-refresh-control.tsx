import { RefreshControl, type RefreshControlProps } from 'react-native';
import { colors } from '../theme';

/** The golden ring of a list that is pulled down. A scroll view adds properties of its own, so all are passed on. */
export const GoldRefreshControl = (props: RefreshControlProps) => (
  <RefreshControl colors={[colors.accent.gold]} progressBackgroundColor={colors.surface.sheet} {...props} />
);
