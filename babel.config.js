/** Functions that the phone runs beside the main thread carry their own source along. A browser has no use for it. */
const worklets = ['react-native-worklets/plugin', { omitNativeOnlyData: true }];

/** Whoever imports one view from React Native, or one that moves, would run all of them, lists and dialogs included. */
const viewsOnDemand = ({ template }) => {
  const mark = template("Object.defineProperty(exports, '__esModule', { value: true })");
  const view = template(
    'Object.defineProperty(exports, NAME, { enumerable: true, get: () => require(SOURCE).default })',
  );
  const moving = template.expression('({ get NAME() { return require(SOURCE).default } })');
  return {
    visitor: {
      Program(program, { filename }) {
        if (!/react-native-web\/dist\/index\.js$/.test(filename ?? '')) return;
        program.node.body = [
          mark(),
          ...program.node.body.flatMap(({ source, specifiers }) =>
            specifiers.map(({ exported }) =>
              view({ NAME: { type: 'StringLiteral', value: exported.name }, SOURCE: source }),
            ),
          ),
        ];
      },
      ObjectProperty(property, { filename }) {
        if (!/react-native-web\/dist\/vendor\/react-native\/Animated\/Animated\.js$/.test(filename ?? ''))
          return;
        const { path } = property.scope.getBinding(property.node.key.name);
        const [getter] = moving({ NAME: property.node.key, SOURCE: path.parent.source }).properties;
        path.parentPath.remove();
        property.replaceWith(getter);
      },
    },
  };
};

/** The router compares names by the rules of a language, and the browser would read those before the first screen. */
const namesAsTheyAre = ({ template }) => {
  const differ = template.expression('ONE !== OTHER');
  return {
    visitor: {
      BinaryExpression(path, { filename }) {
        if (!/expo-router\/build\/fork\/getStateFromPath\.js$/.test(filename ?? '')) return;
        const { left, operator } = path.node;
        if (operator !== '!==' || left.callee?.property?.name !== 'localeCompare') return;
        path.replaceWith(differ({ ONE: left.callee.object, OTHER: left.arguments[0] }));
      },
    },
  };
};

/** The bundler fetches the code behind an `import()` when it is reached. Tests run without one, and have all of it. */
const importWithoutBundler = ({ template }) => {
  const load = template.expression('Promise.resolve().then(() => require(PATH))');
  return {
    visitor: {
      CallExpression(path) {
        if (path.node.callee.type === 'Import') path.replaceWith(load({ PATH: path.node.arguments[0] }));
      },
    },
  };
};

module.exports = (api) => {
  const isWeb = api.caller((caller) => caller?.platform === 'web');
  return {
    // The last one works first.
    presets: [
      ...(isWeb ? [() => ({ plugins: [worklets] })] : []),
      ['babel-preset-expo', { web: { worklets: false, reanimated: false } }],
    ],
    plugins: [
      ...(isWeb ? [viewsOnDemand, namesAsTheyAre] : []),
      ...(api.env('test') ? [importWithoutBundler] : []),
    ],
  };
};
