import i18next from 'i18next';

// Readers take their voice from the page's language.
i18next.on('languageChanged', (language) => {
  document.documentElement.lang = language;
});

// What the phone's library tells of a browser's languages takes it longer to find out than a start can spare.
const subtags = () => navigator.language.split('-');

export const deviceLanguage = (): string => subtags()[0] || 'en';

export const deviceRegion = (): string | null => subtags().find((tag) => /^[A-Z]{2}$/.test(tag)) ?? null;
