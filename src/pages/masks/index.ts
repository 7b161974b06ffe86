/** Modules of the personal space, by the names that addresses give them. */
export const userModules = {
  maskmng: () => import('./nicknames/NicknamesModule.vue'),
  addmask: () => import('./nicknames/AddNicknameModule.vue'),
  privilege: () => import('./privileges/PrivilegesModule.vue'),
}
