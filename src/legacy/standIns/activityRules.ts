import type { ShownCard } from '../../pages/activities/blessing/types'
import { type ActivityRules, activityRules as currentRules } from '../../pages/activities/rules'

/** In this campaign, users send gifts in their own name and to any type of address. */
const isNewYearCampaign = ({ campaign }: ShownCard) => Boolean(campaign?.includes('新春送祝福'))

export const activityRules: ActivityRules = {
  showsButtonAfterDeadline: true,
  colorsCardText: true,
  hasFixedSender: (card) => Boolean(card.sendName) && !isNewYearCampaign(card),
  addressTypes: (card) => (isNewYearCampaign(card) ? [0, 1] : currentRules.addressTypes(card)),
  sampleTextIndex: (_, count) => Math.floor(Math.random() * count),
  allowsEmptyForm: false,
  namesMailContacts: false,
}
