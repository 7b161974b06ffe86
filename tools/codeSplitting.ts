import type { Plugin, Rolldown } from 'vite'

const files = (...names: string[]) => new RegExp(`/src/(${names.join('|')})\\.(ts|vue)$`)

/**
 * Combines modules into few files, because on a slow network each file costs extra time. A group
 * also contains the imports of its modules, unless a group with a higher priority has them.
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
    // Modules that most pages need only after their content is shown.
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
    // Modules that several pages use, but no large libraries: most pages would load them in vain.
    { name: 'shared', minShareCount: 5, maxModuleSize: 50_000, priority: 1 },
  ],
}

/**
 * Adds a comment that makes the engine compile all functions while the file loads, not each one at
 * its first call. In these files nearly all functions run right after loading.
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
