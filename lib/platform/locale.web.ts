import i18next from 'i18next';

// Screen readers choose their voice by the page's language.
i18next.on('languageChanged', (language) => {
  document.documentElement.lang = language;
});

// Not `expo-localization`: in a browser it takes too long at startup.
const subtags = () => navigator.language.split('-');

export const deviceLanguage = (): string => subtags()[0] || 'en';

export const deviceRegion = (): string | null => subtags().find((tag) => /^[A-Z]{2}$/.test(tag)) ?? null;
