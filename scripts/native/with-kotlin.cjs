// Copies the files of `kotlin/` into the Android project, and connects them with its activity and its application.
const { cpSync, rmSync } = require('node:fs');
const { join } = require('node:path');
const { withDangerousMod, withMainActivity, withMainApplication } = require('expo/config-plugins');

/** Only these files are in it, so that those that were renamed or deleted here can be removed. */
const FOLDER = 'app/src/main/java/com/tavrio/app/own';

/** Replaces `before` in a generated file. With `--no-clean`, Expo keeps the file, so it may already contain `after`. */
function replace(file, before, after) {
  const { contents } = file.modResults;
  if (contents.includes(after)) return file;
  if (!contents.includes(before))
    throw new Error(
      `Expo's template no longer contains "${before.trim()}": find a new place for "${after.trim()}".`,
    );
  file.modResults.contents = contents.replace(before, after);
  return file;
}

const withFiles = (config) =>
  withDangerousMod(config, [
    'android',
    (project) => {
      const folder = join(project.modRequest.platformProjectRoot, FOLDER);
      rmSync(folder, { recursive: true, force: true });
      cpSync(join(__dirname, 'kotlin'), folder, { recursive: true });
      return project;
    },
  ]);

const withActivity = (config) =>
  withMainActivity(config, (file) => {
    replace(file, 'class MainActivity : ReactActivity() {', 'class MainActivity : TavrioActivity() {');
    const created = '  override fun onCreate(savedInstanceState: Bundle?) {\n';
    return replace(file, created, `${created}    forgetOldIntent(savedInstanceState)\n`);
  });

const withApplication = (config) =>
  withMainApplication(config, (file) => {
    const created = '    super.onCreate()\n';
    replace(file, created, `${created}    setUp()\n`);
    const loaded = '    loadReactNative(this)\n';
    return replace(file, loaded, `${loaded}    setUpDrawing()\n`);
  });

module.exports = (config) => withFiles(withActivity(withApplication(config)));
