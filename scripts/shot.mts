// Takes a screenshot of the running client: `npm run shot -- --as asha --path /settings --out /tmp/a.png`.
import { chromium } from '@playwright/test';
import { chromiumPath, quietChromium } from '../e2e/support/chromium';
import { isRTL } from '../lib/i18n/languages';

const HELP = `Options:
  --path /settings       the page (default /)
  --as asha              sign in as this demo user first (asha, ravi, meera, kabir); without it: signed out
  --size 393x852         window size
  --base URL             the client (default http://localhost:8081, the live-reload bundler)
  --lang hi              language of the application
  --wait 1500            ms to wait after the page settled
  --click "text"         press what has this text or label; may be repeated, in order
  --type "label=text"    fill the field with this label or placeholder; may be repeated (before the clicks)
  --out /tmp/shot.png    the file
  --console              print the page's console`;

const args = process.argv.slice(2);
if (args.includes('--help')) {
  console.log(HELP);
  process.exit(0);
}
const values = (name: string) => args.flatMap((arg, i) => (arg === `--${name}` ? [args[i + 1] ?? ''] : []));
const value = (name: string, fallback: string) => values(name)[0] ?? fallback;

const base = value('base', 'http://localhost:8081');
const [width = 393, height = 852] = value('size', '393x852').split('x').map(Number);
const browser = await chromium.launch({ executablePath: chromiumPath(), args: quietChromium });
const page = await browser.newPage({
  viewport: { width, height },
  deviceScaleFactor: 2,
  locale: 'en-IN',
  timezoneId: 'Asia/Kolkata',
});
if (args.includes('--console')) {
  page.on('console', (message) => console.log(`[${message.type()}]`, message.text().slice(0, 500)));
  page.on('pageerror', (error) => console.log('[pageerror]', error.message));
}

const user = value('as', '');
const lang = value('lang', '');
const open = async (path: string) => {
  await page.goto(base + path, { waitUntil: 'networkidle', timeout: 120_000 }).catch(() => {});
  // The bundler with live reload builds a page when it is first requested.
  const isDrawn = () => /^(?!.*Bundling\.\.\.)./s.test(document.getElementById('root')?.textContent ?? '');
  await page.waitForFunction(isDrawn, undefined, { timeout: 120_000 }).catch(() => {});
};
if (user) {
  await open('/login');
  await page
    .getByLabel(/email|phone|username/i)
    .first()
    .fill(`${user}@example.com`);
  await page
    .getByLabel(/password/i)
    .first()
    .fill('tavrio-demo');
  await page
    .getByLabel(/password/i)
    .first()
    .press('Enter');
  // Otherwise the sheet with daily rewards would cover the screen.
  await page.evaluate(() => {
    const day = new Date(Date.now() + 5.5 * 3_600_000).toISOString().slice(0, 10);
    localStorage.setItem(`mmkv.default\\daily_rewards_last_opened_${day}`, 'true');
  });
  await page.waitForFunction(() => !location.pathname.includes('login'), undefined, { timeout: 30_000 });
}
// The language changes only now, because the labels on the sign-in screen above are in English.
if (lang)
  await page.addInitScript(
    ([code, rtl]) => {
      localStorage.setItem('mmkv.default\\tavrio-language', JSON.stringify({ state: { language: code } }));
      localStorage.setItem('tavrio-layout-rtl', rtl);
    },
    [lang, String(isRTL(lang))] as const,
  );
await open(value('path', '/'));
for (const pair of values('type')) {
  const [label = '', text = ''] = pair.split('=');
  await page.getByLabel(label).or(page.getByPlaceholder(label)).first().fill(text);
}
for (const target of values('click')) {
  await page.getByLabel(target).or(page.getByText(target)).first().click({ timeout: 15_000 });
  await page.waitForTimeout(400);
}
// The last click may have started requests. The wait is limited, because rooms never stop sending them.
await page.waitForLoadState('networkidle', { timeout: 5_000 }).catch(() => {});
await page.waitForTimeout(Number(value('wait', '1500')));
const out = value('out', '/tmp/shot.png');
await page.screenshot({ path: out });
console.log(`${page.url()} -> ${out}`);
await browser.close();
