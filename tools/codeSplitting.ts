import type { Plugin, Rolldown } from 'vite'

const files = (...names: string[]) => new RegExp(`/src/(${names.join('|')})\\.(ts|vue)$`)

/**
 * Few files: a slow line pays for each one as well as for its weight, and loads six at a time. Each
 * group takes along what its files import, unless a group above has it.
 */
export const codeSplitting: Rolldown.OutputOptions['codeSplitting'] = {
  groups: [
    { name: 'start', tags: ['$initial'], priority: 5 },
    {
      name: 'elements',
      test: files('content/elements/index', 'components/images/LazyImage'),
      priority: 4,
    },
    {
      name: 'comments',
      test: files('pages/comments/index', 'pages/post/followUps', 'content/share/followPosts'),
      priority: 3,
    },
    // What every page loads once it stands.
    {
      name: 'rest',
      test: files(
        'app/startBackgroundServices',
        'core/analytics/index',
        'core/navigation/openPage',
        'core/post/recordView',
        'core/user/(newFeatures|readPosts)',
      ),
      priority: 2,
    },
    // What several pages have in common; a library of its own weight stays by itself.
    { name: 'shared', minShareCount: 5, maxModuleSize: 50_000, priority: 1 },
  ],
}

/**
 * Nearly all functions of these files run as soon as they are there. Told so in the first line, the
 * engine compiles them while they load, beside the page's own work, and not each at its first call.
 */
export const compileAhead: Plugin = {
  name: 'compile-ahead',
  generateBundle: {
    order: 'post',
    handler(_, bundle) {
      for (const file of Object.values(bundle))
        if (file.type === 'chunk' && (file.isEntry || /^(elements|comments)$/.test(file.name)))
          file.code = `//# allFunctionsCalledOnLoad\n${file.code}`
    },
  },
}
