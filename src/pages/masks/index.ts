/** Parts of the user's personal page, by the parameter `module` of the URL. */
export const userModules = {
  maskmng: () => import('./nicknames/NicknamesModule.vue'),
  addmask: () => import('./nicknames/AddNicknameModule.vue'),
  privilege: () => import('./privileges/PrivilegesModule.vue'),
}
