// Checks the import rules, and finds cycles and query keys that are typed instead of imported. The import checker
// also reports success when it cannot read TypeScript, so this counts the modules that it has seen.
import { readdirSync } from 'node:fs';
import { cruise, type ICruiseResult } from 'dependency-cruiser';
import extractTSConfig from 'dependency-cruiser/config-utl/extract-ts-config';
import rules from '../.dependency-cruiser.cjs';
import { findRepeatedKeys } from './lib/repeated-keys';

const folders = ['app', 'config', 'features', 'hooks', 'lib', 'modules', 'sandbox', 'shared', 'store', 'ui'];

const files = folders
  .flatMap((folder) =>
    readdirSync(folder, { recursive: true, encoding: 'utf8' }).map((name) => `${folder}/${name}`),
  )
  .filter((name) => /\.tsx?$/.test(name));

const typedAgain = findRepeatedKeys(files);
for (const message of typedAgain) console.error(message);

const { output } = await cruise(
  files,
  { ...rules.options, ruleSet: { forbidden: rules.forbidden }, validate: true },
  undefined,
  { tsConfig: extractTSConfig('tsconfig.json') },
);
const { modules, summary } = output as ICruiseResult;

const connected = new Set(
  modules.filter((m) => m.dependencies.length > 0 || m.dependents.length > 0).map((m) => m.source),
);
if (modules.length < files.length || connected.size < files.length * 0.8) {
  console.error(
    `The checker saw ${modules.length} modules, ${connected.size} of them connected, of ${files.length} files.`,
  );
  process.exit(1);
}
for (const { rule, from, to, cycle } of summary.violations) {
  const path = cycle?.length ? cycle.map((step) => step.name).join(' -> ') : to;
  console.error(`${rule.name}: ${from} -> ${path}`);
}
const broken = new Set(summary.violations.map(({ rule }) => rule.name));
for (const { name, comment } of rules.forbidden) if (broken.has(name)) console.error(`  ${name}: ${comment}`);
console.log(
  `${files.length} files, ${summary.violations.length} forbidden imports, ${typedAgain.length} keys typed again`,
);
process.exit(summary.violations.length + typedAgain.length > 0 ? 1 : 0);
