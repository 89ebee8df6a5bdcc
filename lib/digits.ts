/** What a code field keeps of typed or pasted text. The field itself must not cut first: "12-34-56" has six digits. */
export const digitsOnly = (text: string, most = 6): string => text.replace(/\D/g, '').slice(0, most);
