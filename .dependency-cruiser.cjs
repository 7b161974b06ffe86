/** Each of these folders of `src` may only import from itself and from those after it. */
const layers = ['app', 'pages', 'content', 'components', 'core', 'locales']

/**
 * Here `i` counts from the second folder, so `layers.slice(0, i + 1)` holds the folders above
 * `layer`. For `content`, `i` is 1 and the forbidden path becomes `^src/(app|pages)/`. `app` gets
 * no rule, because nothing stands above it. Test files are exempt.
 */
const layerRules = layers.slice(1).map((layer, i) => ({
  name: `${layer}-imports-no-upper-layer`,
  severity: 'error',
  from: { path: `^src/${layer}/`, pathNot: '\\.test\\.ts$' },
  to: { path: `^src/(${layers.slice(0, i + 1).join('|')})/` },
}))

// In `to`, `$1` stands for what the first group of `from.path` matched: a file in `src/pages/a/`
// may import from its own folder or `src/pages/b/index.ts`, but not `src/pages/b/list.ts`. The
// rule for the entry script works as an allow list inside a negative lookahead, so a new import
// there needs its module added to that list. A circle in the kit is an error only if none of its
// steps is a type-only import. `tsPreCompilationDeps` is needed for this, since it makes imports
// visible that vanish when TypeScript is compiled.
module.exports = {
  forbidden: [
    ...layerRules,
    {
      name: 'no-circles',
      severity: 'error',
      from: { pathNot: '^zq-jsapi-sdk/' },
      to: { circular: true },
    },
    {
      name: 'no-circles-in-the-monitoring-kit',
      comment:
        'Only type imports may be circular: the types and the classes of the kit refer to each other.',
      severity: 'error',
      from: { path: '^zq-jsapi-sdk/' },
      to: { circular: true, viaOnly: { dependencyTypesNot: ['type-only'] } },
    },
    {
      name: 'state-modules-are-leaves',
      comment:
        'All modules may import state modules, so these may import only other state modules.',
      severity: 'error',
      from: { path: '^src/core/state/' },
      to: { path: '^src/', pathNot: '^src/core/state/' },
    },
    {
      name: 'features-meet-through-index',
      severity: 'error',
      from: { path: '^src/pages/([^/]+)/' },
      to: { path: '^src/pages/([^/]+)/', pathNot: '^src/pages/($1/|[^/]+/index\\.ts$)' },
    },
    {
      name: 'folders-import-one-way',
      severity: 'error',
      scope: 'folder',
      from: { path: '^src/(pages|content|core|components)/[^/]+$' },
      to: { path: '^src/(pages|content|core|components)/[^/]+$', circular: true },
    },
    {
      name: 'sandbox-never-ships',
      severity: 'error',
      from: {
        path: '^(src|zqs|zq-jsapi-sdk|safebrowser|tq_config|doc)/',
        pathNot: '\\.test\\.ts$',
      },
      to: { path: '^(sandbox|tests|tools)/' },
    },
    {
      name: 'small-programs-stand-alone',
      severity: 'error',
      from: { path: '^(zq-jsapi-sdk|safebrowser|tq_config|doc)/', pathNot: '\\.test\\.ts$' },
      to: { path: '^(src|zqs|zq-jsapi-sdk|safebrowser|tq_config|doc)/', pathNot: '^$1/' },
    },
    {
      name: 'entry-script-stays-small',
      severity: 'error',
      from: { path: '^src/entry/' },
      to: {
        path: '^src/(?!entry/|core/(settings|host/everyRequestHeaders|requests/(earlyRequests|gateway|path)|page/(preloadFiles|timing|userAgent)|records/reviewStatus|retry/retryDelays|text/contentMarkers)\\.ts$)',
      },
    },
  ],
  options: {
    doNotFollow: { path: 'node_modules' },
    tsPreCompilationDeps: true,
    tsConfig: { fileName: 'tsconfig.json' },
    enhancedResolveOptions: { extensions: ['.ts', '.vue', '.js'] },
  },
}
