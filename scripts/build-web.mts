import { buildWeb } from './lib/web-build';

await buildWeb(process.argv.includes('--force'));
