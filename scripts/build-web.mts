// Builds the web client. Fails when the file that every visitor loads first grows, because code that is not
// needed there easily gets in unnoticed.
import { readdirSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { buildWeb } from './lib/web-build';

const LIMIT_KB = 1150;

const folder = join(await buildWeb(process.argv.includes('--release')), '_expo/static/js/web');
const first = readdirSync(folder).find((name) => name.startsWith('__common-'))!;
const kilobytes = Math.round(statSync(join(folder, first)).size / 1000);
console.log(`The web client's first file: ${kilobytes} KB (limit ${LIMIT_KB} KB)`);
if (kilobytes > LIMIT_KB) process.exit(1);
