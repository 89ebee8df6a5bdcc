// The phone loads the whole application as one file. When a user has signed in, three of four modules have
// not run yet. Defining them at the start would cost memory and time, so each is defined when the loader
// first needs it.

// In the bundler's output, `__d(…)` defines a module and `__r(…)` runs one.
const MODULE = /\n(?=__d\()/;
/**
 * Matches the end of a module's definition: its number and its imports. Similar text may occur earlier, in
 * its code.
 */
const NUMBER = /^[\s\S]*\},(\d+),(?:\[[^\]]*\]|\{[^\n]*\})\);\s*$/;

/**
 * Wraps the definitions into a function, which the bundler's loader calls with the number of each module that it
 * misses. Adds text only at the ends of lines, so that source maps stay correct.
 */
function definedWhenNeeded(source) {
  const [before, ...modules] = source.split(MODULE);
  const last = modules.pop() ?? '';
  // The definitions are followed by the code that starts the application.
  const start = last.search(/\n__r\(/);
  const parts = [...modules, last.slice(0, start)];
  const cases = parts.map((part) => {
    const number = NUMBER.exec(part)?.[1];
    if (!number || start < 0)
      throw new Error(
        'The bundler writes its scripts in another way than scripts/bundler/define-when-needed.cjs reads them.',
      );
    return `break;case ${number}:\n${part}`;
  });
  return `${before}__registerSegment(0,function(id){switch(id){${cases.join('').replace('break;', '')}}});${last.slice(start)}`;
}

module.exports = { definedWhenNeeded };
