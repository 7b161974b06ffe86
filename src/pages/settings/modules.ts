/*
 * Finds the component for a settings page by its name. The entries written here are functions
 * around dynamic imports, so a page's code isn't fetched until its function is called.
 */
import type { Component } from 'vue'
import { lazyModules } from '../../components/pageState/lazyModules'
import { userModules } from '../masks'

const modules = lazyModules({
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
})

/**
 * `||` makes an empty name open the home page too, not just a missing one. Other unknown names are
 * looked up as they are, so callers must handle undefined.
 */
export const moduleOf = (name: unknown): Component | undefined => modules.get(name || 'home')
