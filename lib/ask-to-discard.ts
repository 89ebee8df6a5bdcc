import { AppAlert } from './alert';
import { t } from './i18n/i18n';

/** Asks for confirmation before the user leaves a form with unsaved changes. */
export const askToDiscard = (leave: () => void): void =>
  AppAlert.alert(t('common:discardChanges'), t('common:discardChangesText'), [
    { text: t('common:keepEditing'), style: 'cancel' },
    { text: t('common:discard'), style: 'destructive', onPress: leave },
  ]);
