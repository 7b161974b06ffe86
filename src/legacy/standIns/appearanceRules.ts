import type { AppearanceRules } from '../../components/appearanceRules'

/** A space, so that these lists end without a text: an empty string would show the default one. */
const noEnd = { noMoreText: '\u00a0' }

export const appearanceRules: AppearanceRules = {
  lists: {
    storebox: { ...noEnd, asksToRelease: true, refreshDiff: 45 },
    messages: { asksToRelease: true, refreshDiff: 64 },
    space: { ...noEnd, refreshDiff: 64 },
  },
  showsLoadingRing: true,
  fadesDarkIcons: false,
  greySaturation: 51,
  smallEmoji: { reply: 24, other: 24 },
  pictureRetries: { most: 11, pause: 2000 },
  ids: {
    login: 'autotest-common-login',
    retry: 'autotest-common-networkerr-reset',
    retryMore: 'autotest-space-message-loadingerrorreset',
  },
  pictureSourceIds: {
    photo: 'autotest-detail-imagedialog-localphoto',
    obtaining: 'autotest-detail-imagedialog-hasphoto',
  },
}
