import { type Component, defineAsyncComponent, h } from 'vue'
import ErrorView from '../../components/pageState/ErrorView.vue'
import { userModules } from '../masks'

/** What the address calls a module, and the component that it opens. */
const loaders = {
  home: () => import('./HomeSettings.vue'),
  maskmng: userModules.maskmng,
  darkmode: () => import('./DarkModeSettings.vue'),
  fontsize: () => import('./fontSize/FontSizeSettings.vue'),
  appmode: () => import('./AppModeSettings.vue'),
  aboutus: () => import('./AboutSettings.vue'),
  personal: () => import('./statements/PersonalPage.vue'),
  party: () => import('./statements/PartyPage.vue'),
  sdk: () => import('./statements/KitsPage.vue'),
  privacy: () => import('./statements/PrivacyPage.vue'),
  regulation: () => import('./statements/RulePage.vue'),
  permissions: () => import('./statements/PermissionsPage.vue'),
}

const errorComponent = () => h(ErrorView, { permission: 'netWorkError' })

const components = new Map<unknown, Component>(
  Object.entries(loaders).map(([name, loader]) => [
    name,
    defineAsyncComponent({ loader: loader as () => Promise<Component>, errorComponent }),
  ]),
)

export const moduleOf = (name: unknown): Component | undefined => components.get(name || 'home')
