import { env } from '@/config/env';

/** Texts by key; a group of texts is a table of its own. */
export interface TextTable {
  [key: string]: string | TextTable;
}

/** The tables of one language by namespace. */
export type TextTables = Record<string, TextTable>;

/** Adds the address of the download page, which differs between builds, to the administrators' help. */
export function withDownloadPage(table: TextTable): TextTable {
  const { appUpdateHelp } = table;
  if (typeof appUpdateHelp !== 'string') return table;
  const page = `${env.webBaseUrl.replace(/^\w+:\/\//, '')}/download-android`;
  return { ...table, appUpdateHelp: appUpdateHelp.replace('@DOWNLOAD_PAGE@', page) };
}
