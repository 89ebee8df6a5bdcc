/**
 * Worklets are functions that phones run outside the main JavaScript thread, for which each contains its own source
 * code. Browsers don't need that code, so it is left out.
 */
const workletsForWeb = ['react-native-worklets/plugin', { omitNativeOnlyData: true }];

/**
 * Runs the code of each react-native-web component, and of each component of its `Animated`, only when it is first
 * used. Otherwise importing one of them would run all.
 */
const componentsOnDemand = ({ template }) => {
  const moduleMark = template("Object.defineProperty(exports, '__esModule', { value: true })");
  const lazyExport = template(
    'Object.defineProperty(exports, NAME, { enumerable: true, get: () => require(SOURCE).default })',
  );
  const lazyProperty = template.expression('({ get NAME() { return require(SOURCE).default } })');
  return {
    visitor: {
      Program(program, { filename }) {
        if (!/react-native-web\/dist\/index\.js$/.test(filename ?? '')) return;
        program.node.body = [
          moduleMark(),
          ...program.node.body.flatMap(({ source, specifiers }) =>
            specifiers.map(({ exported }) =>
              lazyExport({ NAME: { type: 'StringLiteral', value: exported.name }, SOURCE: source }),
            ),
          ),
        ];
      },
      ObjectProperty(property, { filename }) {
        if (!/react-native-web\/dist\/vendor\/react-native\/Animated\/Animated\.js$/.test(filename ?? ''))
          return;
        const { path } = property.scope.getBinding(property.node.key.name);
        const [getter] = lazyProperty({ NAME: property.node.key, SOURCE: path.parent.source }).properties;
        path.parentPath.remove();
        property.replaceWith(getter);
      },
    },
  };
};

/**
 * Lets the router compare the names of routes with `!==` instead of `localeCompare`, for which the browser would load
 * the rules of the user's language before the first screen.
 */
const plainComparison = ({ template }) => {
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

/**
 * Lets React render before each press on a phone, as it does in browsers.
 *
 * While the phone is busy, touches wait, and React Native then passes them on all at once. React would render only after
 * the last one. So the second press of a double tap would still reach a button that the first one has disabled or removed.
 */
const renderBeforePresses = ({ template }) => {
  // React must not start to render while it is rendering already, for which it sets these bits.
  const render = template.statement(
    'if (PRESS.test(TYPE) && !(executionContext & 6)) flushSyncWorkAcrossRoots_impl(0, false)',
  );
  const press = template.expression('/^top(Touch(Start|End)|Click|SubmitEditing|RequestClose)$/');
  return {
    visitor: {
      FunctionDeclaration({ node, scope }, { filename }) {
        if (node.id?.name !== 'dispatchEvent' || !/ReactFabric-\w+\.js$/.test(filename ?? '')) return;
        if (!scope.hasBinding('flushSyncWorkAcrossRoots_impl') || !scope.hasBinding('executionContext'))
          throw new Error('React has changed: see renderBeforePresses');
        node.body.body.unshift(render({ PRESS: press(), TYPE: node.params[1] }));
      },
    },
  };
};

/** Replaces `import()` by `require` in tests: they run without the bundler, which would load the code on demand. */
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
    // Babel applies the last preset first.
    presets: [
      ...(isWeb ? [() => ({ plugins: [workletsForWeb] })] : []),
      ['babel-preset-expo', { web: { worklets: false, reanimated: false } }],
    ],
    plugins: [
      ...(isWeb ? [componentsOnDemand, plainComparison] : [renderBeforePresses]),
      ...(api.env('test') ? [importWithoutBundler] : []),
    ],
  };
};
