// Changes the source of a library, from which Gradle compiles it.
const { readFileSync, writeFileSync } = require('node:fs');
const { dirname, join } = require('node:path');
const { withDangerousMod } = require('expo/config-plugins');

/** Replaces `before` by `after` in `path`, which is relative to the library's folder. */
module.exports = (config, { library, path, before, after }) =>
  withDangerousMod(config, [
    'android',
    (project) => {
      const file = join(dirname(require.resolve(`${library}/package.json`)), path);
      const source = readFileSync(file, 'utf8');
      if (source.includes(after)) return project;
      if (!source.includes(before))
        throw new Error(`${library} looks different: find a new place to change it.`);
      writeFileSync(file, source.replace(before, after));
      return project;
    },
  ]);
