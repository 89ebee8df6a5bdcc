import { AppAlert } from './alert';
import { t } from './i18n/i18n';

/** Asks whoever leaves a form with changes that nobody has saved. */
export const askToDiscard = (leave: () => void): void =>
  AppAlert.alert(t('common:discardChanges'), t('common:discardChangesText'), [
    { text: t('common:keepEditing'), style: 'cancel' },
    { text: t('common:discard'), style: 'destructive', onPress: leave },
  ]);
