import { existsSync, mkdirSync, renameSync } from 'node:fs';
import { basename, dirname, join } from 'node:path';

export const CDN = join(__dirname, '../../../sandbox/cdn/files');

export const isMade = (path: string): boolean => existsSync(join(CDN, path));

/** Makes a file if it is missing. Delete a file to have it made again. */
export async function provide(path: string, make: (file: string) => Promise<unknown>): Promise<void> {
  if (isMade(path)) return;
  const file = join(CDN, path);
  mkdirSync(dirname(file), { recursive: true });
  // Works on a draft, so that an interrupted run leaves no incomplete file.
  const draft = join(dirname(file), `draft-${basename(file)}`);
  await make(draft);
  renameSync(draft, file);
  console.log(path);
}

export const bytesOf = (dataAddress: string) =>
  Buffer.from(dataAddress.slice(dataAddress.indexOf(',') + 1), 'base64');

/** Runs a task for every item, a few at a time. */
export async function each<T>(items: T[], together: number, task: (item: T) => Promise<void>): Promise<void> {
  const left = [...items];
  const work = async () => {
    for (let item = left.shift(); item !== undefined; item = left.shift()) await task(item);
  };
  await Promise.all(Array.from({ length: together }, work));
}
