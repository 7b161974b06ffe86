import { newYearBlessing } from '../../pages/activities/blessing/activityState'
import { type ActivityRules, activityRules as currentRules } from '../../pages/activities/rules'

/** The campaign in which everybody sends in their own name, to any address. */
const isNewYearCampaign = () =>
  Boolean(newYearBlessing.activityData.activity?.name?.includes('新春送祝福'))

export const activityRules: ActivityRules = {
  keepsEndedButton: true,
  colorsCardText: true,
  hasFixedSender: ({ sendName }) => Boolean(sendName) && !isNewYearCampaign(),
  addressTypes: (card) => (isNewYearCampaign() ? [0, 1] : currentRules.addressTypes(card)),
  blessingPlace: (_, count) => Math.floor(Math.random() * count),
  takesEmptyForm: false,
  namesMailContacts: false,
}
