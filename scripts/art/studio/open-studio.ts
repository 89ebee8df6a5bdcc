// Opens an invisible browser that renders pictures of 3D models (models/) and scenes with them (stage/). It loads only
// files from this folder.
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { chromium } from '@playwright/test';
import ts from 'typescript';
import { chromiumPath, quietChromium } from '../../../e2e/support/chromium';

const ORIGIN = 'http://studio.localhost';

const FONT = require.resolve('@expo-google-fonts/baloo-2/800ExtraBold/Baloo2_800ExtraBold.ttf');

/** Returns a file for the browser. TypeScript is compiled first. */
function load(path: string): { contentType: string; body: string | Buffer } {
  if (path === '/') return { contentType: 'text/html', body: '<!doctype html><title>Studio</title>' };
  if (path === '/caption.ttf') return { contentType: 'font/ttf', body: readFileSync(FONT) };
  if (path.endsWith('.glsl'))
    return { contentType: 'text/plain', body: readFileSync(join(__dirname, path), 'utf8') };
  const source = readFileSync(`${join(__dirname, path)}.ts`, 'utf8');
  const options = { target: ts.ScriptTarget.ES2022, module: ts.ModuleKind.ESNext };
  return {
    contentType: 'text/javascript',
    body: ts.transpileModule(source, { compilerOptions: options }).outputText,
  };
}

export interface Studio {
  /** Calls a function that a module of the stage exports, and returns its result. */
  call<T>(module: string, name: string, ...args: unknown[]): Promise<T>;
  close(): Promise<void>;
}

export async function openStudio(): Promise<Studio> {
  const browser = await chromium.launch({
    executablePath: chromiumPath(),
    args: [...quietChromium, '--use-angle=swiftshader', '--enable-unsafe-swiftshader'],
  });
  const page = await browser.newPage();
  page.on('pageerror', (error) => console.error(error));
  await page.route('**', (route) => route.fulfill(load(new URL(route.request().url()).pathname)));
  await page.goto(ORIGIN);
  return {
    call: (module, name, ...args) =>
      page.evaluate(
        `import('/stage/${module}').then((m) => m[${JSON.stringify(name)}](...${JSON.stringify(args)}))`,
      ),
    close: () => browser.close(),
  };
}
