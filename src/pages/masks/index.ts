/** Pages about the user's nicknames. The keys are values of the URL parameter `module`. */
export const userModules = {
  maskmng: () => import('./nicknames/NicknamesModule.vue'),
  addmask: () => import('./nicknames/AddNicknameModule.vue'),
  privilege: () => import('./privileges/PrivilegesModule.vue'),
}
