// What compiles and runs the Android module's Kotlin on this machine.
import { execFileSync } from 'node:child_process';
import { run } from './run';

const KOTLIN = 'node_modules/kotlin-compiler';

/** Arguments for `java` that start the Kotlin compiler. `kotlin-compiler` has the version of React Native's build. */
export const kotlinCompiler = [
  '-Xmx2g',
  ...['-cp', `${KOTLIN}/lib/kotlin-compiler.jar`, 'org.jetbrains.kotlin.cli.jvm.K2JVMCompiler'],
  ...['-kotlin-home', KOTLIN, '-no-reflect', '-jvm-target', '17'],
];

/** The library that compiled Kotlin needs at run time. */
export const kotlinLibrary = `${KOTLIN}/lib/kotlin-stdlib.jar`;

/** Expo's modules choose their threads with it. */
export const coroutines = `${KOTLIN}/lib/kotlinx-coroutines-core-jvm.jar`;

function hasJava(): boolean {
  try {
    execFileSync('javac', ['-version'], { stdio: 'ignore' });
    return true;
  } catch {
    return false;
  }
}

/** Makes sure that there is a Java compiler: installs one if there is none. */
export async function needJava(): Promise<void> {
  if (hasJava()) return;
  console.log('There is no Java to check the Kotlin with. Installing it ...');
  const install = 'apt-get update && apt-get install -y --no-install-recommends default-jdk-headless';
  const env = { DEBIAN_FRONTEND: 'noninteractive' };
  if (process.getuid?.() === 0) await run('sh', ['-c', `(${install}) >/dev/null`], { env }).catch(() => {});
  if (!hasJava())
    throw new Error(
      'There is no Java. Install a JDK, version 17 or later (on Debian: default-jdk-headless).',
    );
}
