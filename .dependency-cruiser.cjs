/** Imports go app → pages → content → components → core → locales, never back, never in a circle. */
const layers = ['app', 'pages', 'content', 'components', 'core', 'locales']

const neverBack = layers.slice(1).map((layer, i) => ({
  name: `${layer}-imports-no-upper-layer`,
  severity: 'error',
  from: { path: `^src/${layer}/`, pathNot: '\\.test\\.ts$' },
  to: { path: `^src/(${layers.slice(0, i + 1).join('|')})/` },
}))

module.exports = {
  forbidden: [
    ...neverBack,
    {
      name: 'no-circles',
      severity: 'error',
      from: { pathNot: '^zq-jsapi-sdk/' },
      to: { circular: true },
    },
    {
      name: 'no-circles-in-the-monitoring-kit',
      comment: 'Its one file of types names the classes that use them.',
      severity: 'error',
      from: { path: '^zq-jsapi-sdk/' },
      to: { circular: true, viaOnly: { dependencyTypesNot: ['type-only'] } },
    },
    {
      name: 'state-modules-are-leaves',
      comment: 'Everything may import state, so state may import nothing of the project but state.',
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
        path: '^src/(?!entry/|core/(settings|host/everyRequestHeaders|requests/(earlyRequests|gateway|path)|page/(preloadFiles|timing|userAgent)|records/reviewStatus|text/contentMarkers)\\.ts$)',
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
