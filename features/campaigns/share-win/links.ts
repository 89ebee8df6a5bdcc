/** "https://www." in any case. Only such addresses are opened for strangers. */
const WEB = /^https?:\/\/(www\.)?/i;

export const isWebLink = (address: string): boolean => WEB.test(address);

export const withoutWebPrefix = (address: string): string => address.replace(WEB, '');
