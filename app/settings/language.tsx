export { LanguageSettingsScreen as default } from '@/features/settings/language-screen';
