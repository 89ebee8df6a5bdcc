// Why the server refuses a moderator's action, by its error code.

type Texts = Record<'en' | 'hi' | 'bn', string>;

/**
 * The keys are the server's error codes, and they do more than choose a text. A code listed here
 * counts as a refusal, so the handlers show a notice instead of the dialog, and a refused
 * temporary ban is not tried again as a ban from the room. Adding or removing a code changes that
 * behaviour too. Each entry needs all three languages.
 */
const moderationMessages: Readonly<Record<string, Texts>> = {
  TARGET_IS_OWNER: {
    en: "The room owner can't be kicked, unseated, or muted.",
    hi: 'कमरे के मालिक को निकाला, सीट से हटाया या म्यूट नहीं किया जा सकता।',
    bn: 'রুমের মালিককে বের করা, সিট থেকে সরানো বা মিউট করা যাবে না।',
  },
  TARGET_IS_OFFICIAL: {
    en: "Officials can't be kicked, unseated, or muted.",
    hi: 'अधिकारियों को निकाला, सीट से हटाया या म्यूट नहीं किया जा सकता।',
    bn: 'অফিসিয়ালদের বের করা, সিট থেকে সরানো বা মিউট করা যাবে না।',
  },
  TARGET_VIP_PROTECTED: {
    en: "VIP 6 members can't be kicked, unseated, or muted.",
    hi: 'वीआईपी 6 सदस्यों को निकाला, सीट से हटाया या म्यूट नहीं किया जा सकता।',
    bn: 'ভিআইপি ৬ সদস্যদের বের করা, সিট থেকে সরানো বা মিউট করা যাবে না।',
  },
  TARGET_IS_ADMIN: {
    en: "Admins can't act on other admins.",
    hi: 'व्यवस्थापक अन्य व्यवस्थापकों पर कार्रवाई नहीं कर सकते।',
    bn: 'এডমিনরা অন্য এডমিনের ওপর ব্যবস্থা নিতে পারবে না।',
  },
  ACTOR_NOT_PERMITTED: {
    en: 'Only the room host or admins can perform this action.',
    hi: 'केवल कमरे के होस्ट या व्यवस्थापक ही यह कार्रवाई कर सकते हैं।',
    bn: 'কেবলমাত্র রুম হোস্ট বা এডমিনরা এই কাজটি করতে পারবেন।',
  },
  TARGET_NOT_IN_ROOM: {
    en: 'The target user is not in the room.',
    hi: 'लक्षित उपयोगकर्ता कमरे में मौजूद नहीं है।',
    bn: 'লক্ষ্য ব্যবহারকারী রুমে উপস্থিত নেই।',
  },
  SELF_TARGET: {
    en: 'You cannot perform this action on yourself.',
    hi: 'आप स्वयं पर यह कार्रवाई नहीं कर सकते।',
    bn: 'আপনি নিজের ওপর এই কাজ করতে পারবেন না।',
  },
  SEAT_EMPTY: {
    en: 'This seat is already empty.',
    hi: 'यह सीट पहले से खाली है।',
    bn: 'এই সিটটি ইতিমধ্যেই খালি।',
  },
  OWNER_SEAT_RESTRICTED: {
    en: 'The Owner Seat cannot be kicked or locked.',
    hi: 'मालिक की सीट को हटाया या लॉक नहीं किया जा सकता।',
    bn: 'মালিকের সিট সরানো বা লক করা যাবে না।',
  },
  TARGET_RANK_EQUAL_OR_HIGHER: {
    en: 'Cannot act on a member of equal or higher rank.',
    hi: 'समान या उच्च पद के सदस्य पर कार्रवाई नहीं की जा सकती।',
    bn: 'সমান বা উচ্চতর পদের সদস্যের ওপর ব্যবস্থা নেওয়া যাবে না।',
  },
  TRANSFER_OWNERSHIP_REQUIRED: {
    en: 'You must transfer room ownership before leaving the room.',
    hi: 'कमरा छोड़ने से पहले आपको कमरे का स्वामित्व स्थानांतरित करना होगा।',
    bn: 'রুম ছাড়ার আগে আপনাকে রুমের মালিকানা হস্তান্তর করতে হবে।',
  },
  MUSIC_CAP_REACHED: {
    en: 'Music cap reached (max 3 players at once).',
    hi: 'संगीत सीमा समाप्त (एक साथ अधिकतम 3 वादक)।',
    bn: 'মিউজিকের সর্বোচ্চ সীমা পৌঁছেছে (একসাথে সর্বোচ্চ ৩ জন প্লেয়ার)।',
  },
  ROOM_NAME_REQUIRED: {
    en: 'Room name is required.',
    hi: 'कमरे का नाम आवश्यक है।',
    bn: 'রুমের নাম আবশ্যক।',
  },
};

/**
 * Last resort for a code that is not in the table, when the caller has no text of its own either.
 */
const OTHERWISE: Texts = {
  en: 'This action is not allowed.',
  hi: 'यह कार्रवाई अनुमत नहीं है।',
  bn: 'এই কাজটি অনুমোদিত নয়।',
};

/**
 * Takes any value, because an error may carry a code that is a number or none at all. Looking only
 * at the table's own keys keeps a code such as "toString" from matching something inherited.
 */
const isModerationCode = (code: unknown): code is string =>
  typeof code === 'string' && Object.hasOwn(moderationMessages, code);

/** Whether a rule of the room forbids the action. That is shown as a notice instead of the general dialog. */
export const isModerationRefusal = (error: unknown): boolean =>
  isModerationCode((error as { code?: unknown } | null)?.code);

/** The language of these texts. They only exist in Hindi, Bengali and English. */
export function moderationLanguage(language?: string | null): keyof Texts {
  // Compares only the beginning, so "hi-IN" gives Hindi and "bn-BD" gives Bengali. Null, an empty
  // text and other languages such as "fr" give English.
  if (language?.startsWith('hi')) return 'hi';
  return language?.startsWith('bn') ? 'bn' : 'en';
}

/**
 * A known code wins over the fallback: "SEAT_EMPTY" with "bn" gives the Bengali text whatever the
 * fallback says. For an unknown code the fallback is returned as it is, in whatever language it
 * was written. An empty fallback counts as none and gives the general text.
 */
export function getModerationMessage(
  code?: string | null,
  language = 'en',
  fallback?: string | null,
): string {
  const spoken = moderationLanguage(language);
  if (isModerationCode(code)) return moderationMessages[code]![spoken];
  return fallback || OTHERWISE[spoken];
}
