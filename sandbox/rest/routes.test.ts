import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { routes } from '.';

/** Calls in the application's code that no screen uses yet. The sandbox doesn't answer them. */
const UNANSWERED = [
  '/clans/*/war-toggle',
  '/clans/*/war/cancel',
  '/clans/*/war/find',
  '/clans/*/war/history',
  '/clans/*/war/status',
  '/clans/wars/*/resolve',
  '/cp/proposal/pending',
  '/cp/proposals/*/accept',
  '/cp/proposals/*/decline',
  '/cp/propose',
  '/cp/wedding/start',
  '/social/cp/perks',
];

const filesWithCalls = readdirSync('features', { recursive: true, encoding: 'utf8' })
  .filter((name) => /(^|\/)(api|requests\/[^.]+)\.ts$/.test(name))
  .map((name) => join('features', name));

/** The paths that a file contains, with "*" in place of values. */
const pathsIn = (file: string): string[] =>
  [...readFileSync(file, 'utf8').matchAll(/(['`])(\/[a-z][^'`\s]*)\1/g)].map(([, , path = '']) =>
    path.replace(/\$\{[^}]*\}/g, '*').replace(/\?.*|(?<!\/)\*$/, ''),
  );

const answered = routes.map(({ path }) => path.split('/'));
const isAnswered = (path: string) =>
  answered.some(
    (route) =>
      route.length === path.split('/').length &&
      path.split('/').every((part, i) => part === '*' || route[i]?.startsWith(':') || part === route[i]),
  );

test('answers every call of the application', () => {
  const paths = filesWithCalls.flatMap(pathsIn);
  expect(paths.length).toBeGreaterThan(300);
  expect([...new Set(paths)].filter((path) => !isAnswered(path)).sort()).toEqual(UNANSWERED);
});
