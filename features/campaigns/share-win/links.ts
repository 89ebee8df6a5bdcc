/** Only web addresses may be opened, because the links come from strangers. */
const WEB = /^https?:\/\/(www\.)?/i;

export const isWebLink = (address: string): boolean => WEB.test(address);

export const withoutWebPrefix = (address: string): string => address.replace(WEB, '');
