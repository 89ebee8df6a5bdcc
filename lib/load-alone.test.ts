import { readdirSync } from 'node:fs';
import { join } from 'node:path';

const root = join(__dirname, '..');
const modules = ['config', 'lib', 'store'].flatMap((folder) =>
  readdirSync(join(root, folder))
    .filter((name) => /^[\w.-]+\.tsx?$/.test(name) && !/\.(test|web)\.tsx?$/.test(name))
    .map((name) => `${folder}/${name}`),
);

// Finds import cycles, and modules that only work after another one was loaded.
test.each(modules)('%s loads by itself', (name) => {
  jest.isolateModules(() => require(join(root, name)));
});
