// Who may import whom. Folders further down this list may import those above them, never the reverse.
const layers = ['config|modules', 'lib|shared', 'store', 'ui|hooks', 'features', 'app'];

/** @type {import('dependency-cruiser').IConfiguration} */
module.exports = {
  forbidden: [
    {
      name: 'no-cycles',
      comment: 'What both need belongs into a file of its own.',
      severity: 'error',
      from: {},
      to: { circular: true },
    },
    ...layers.slice(0, -1).map((layer, i) => ({
      name: `${layer.replace('|', '-and-')}-imports-downwards-only`,
      comment:
        'Let the feature register itself with what lies below it, or take what it needs as an argument.',
      severity: 'error',
      from: { path: `^(${layer})/`, pathNot: '\\.test\\.tsx?$' },
      to: { path: `^(${layers.slice(i + 1).join('|')})/` },
    })),
    {
      name: 'features-through-their-doors',
      comment: 'From outside a feature, import only the files lying directly in its folder.',
      severity: 'error',
      from: { path: '^features/([^/]+)/' },
      to: { path: '^features/([^/]+)/.+/', pathNot: '^features/$1/' },
    },
    {
      name: 'features-through-their-doors-from-outside',
      comment: 'From outside a feature, import only the files lying directly in its folder.',
      severity: 'error',
      from: { pathNot: '^features/' },
      to: { path: '^features/[^/]+/.+/' },
    },
    {
      name: 'sandbox-stays-out',
      comment: 'The sandbox is never part of the application.',
      severity: 'error',
      from: { path: `^(${layers.join('|')})/`, pathNot: '\\.test\\.tsx?$' },
      to: { path: '^(sandbox|e2e|scripts)/' },
    },
    {
      name: 'sandbox-takes-types-only',
      comment: 'Only what lies in shared/ is made for both sides.',
      severity: 'error',
      from: { path: '^sandbox/', pathNot: '\\.test\\.tsx?$' },
      to: { path: `^(${layers.join('|')})/`, pathNot: '^shared/', dependencyTypesNot: ['type-only'] },
    },
  ],
  options: {
    doNotFollow: { path: 'node_modules' },
    exclude: { path: 'node_modules' },
    tsConfig: { fileName: 'tsconfig.json' },
    tsPreCompilationDeps: true,
    enhancedResolveOptions: { extensions: ['.ts', '.tsx', '.web.ts', '.web.tsx', '.js', '.json'] },
  },
};
