// Each folder may import those of its own layer and of the layers before it in this list, never those of later ones.
const layers = ['config|modules', 'lib|shared', 'store', 'ui|hooks', 'features', 'app'];

/** @type {import('dependency-cruiser').IConfiguration} */
module.exports = {
  forbidden: [
    {
      name: 'no-cycles',
      comment: 'Move what both files need into a file of its own.',
      severity: 'error',
      from: {},
      to: { circular: true },
    },
    ...layers.slice(0, -1).map((layer, i) => ({
      name: `${layer.replace('|', '-and-')}-imports-downwards-only`,
      comment:
        'Let the upper layer register itself with the lower one, or pass what the lower one needs as an argument.',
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
      comment: 'Outside shared/, the sandbox may import only types of the application.',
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
