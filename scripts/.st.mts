import { chromium } from '@playwright/test';
import { chromiumPath, quietChromium } from '../e2e/support/chromium';
const [cfg] = process.argv.slice(2);
const c = { as:'asha', size:'393x852', lang:'', wait:3000, steps:[] as any[], ...JSON.parse(cfg!) };
const [width,height] = c.size.split('x').map(Number);
const browser = await chromium.launch({ executablePath: chromiumPath(), args: quietChromium });
const page = await browser.newPage({ viewport: { width, height }, deviceScaleFactor: 2, locale:'en-IN', timezoneId:'Asia/Kolkata' });
if (c.console) page.on('console', m=>{ if(['error','warning'].includes(m.type())) console.log(m.type(), m.text().slice(0,900)) });
page.on('pageerror', e=>console.log('pageerror', (e.stack??e.message).slice(0,600)));
await page.goto('http://localhost:8081/login', {waitUntil:'networkidle', timeout:120000}).catch(()=>{});
await page.getByLabel(/email|phone|username/i).first().fill(c.as+'@example.com', {timeout:90000});
await page.getByLabel(/password/i).first().fill('tavrio-demo');
await page.getByLabel(/password/i).first().press('Enter');
await page.waitForFunction("!location.pathname.includes('login')", undefined, {timeout:60000});
if (c.lang) await page.addInitScript(`localStorage.setItem('mmkv.default\\\\tavrio-language', JSON.stringify({state:{language:'${c.lang}'}}))`);
if (c.rtl) await page.addInitScript(`localStorage.setItem('tavrio-layout-rtl','true')`);
await page.goto('http://localhost:8081'+c.path, {waitUntil:'load', timeout:120000});
await page.addStyleTag({content:'#error-toast{display:none!important}'});
await page.waitForTimeout(c.wait);
for (const [kind, a, b] of c.steps) {
  if (kind==='click') await page.getByLabel(a).or(page.getByText(a)).first().click({timeout:10000});
  if (kind==='type') await page.getByLabel(a).or(page.getByPlaceholder(a)).first().fill(b);
  if (kind==='press') await page.keyboard.press(a);
  if (kind==='hold') { await page.getByText(a).first().click({delay:900}); }
  if (kind==='wait') await page.waitForTimeout(a);
  if (kind==='eval') console.log(await page.evaluate(a));
  if (kind==='shot') await page.screenshot({path:a});
  await page.waitForTimeout(300);
}
if (c.out) await page.screenshot({path:c.out});
await browser.close();
