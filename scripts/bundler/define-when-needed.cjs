// A phone gets the whole application in one file. Three of four modules have not run when somebody signs in, yet each of them
// would be defined at the start, which costs memory and time. The loader asks for one that it misses: so they are defined then.

const MODULE = /\n(?=__d\()/;
/** The end of a module's definition: its number, then what it imports. Its code may hold what looks alike. */
const NUMBER = /^[\s\S]*\},(\d+),(?:\[[^\]]*\]|\{[^\n]*\})\);\s*$/;

/** What is added stands at the ends of lines: no code moves, and source maps stay right. */
function definedWhenNeeded(source) {
  const [before, ...modules] = source.split(MODULE);
  const last = modules.pop() ?? '';
  // What follows the definitions begins the application.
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
