const keys = [
  'qz_app_api_user_info_data',
  'qz_app_api_config_data',
  'qz_app_common_history_data',
  'qz_app_common_draft_data',
  'qz_app_common_nextpage_data',
  'qz_app_common_fontsize_data',
  'qz_app_common_basicmode_data',
  'qz_app_common_darkmode_data',
  'qz_app_common_admin_data',
  'qz_app_common_comment_sort_hot_data',
  'qz_app_common_section_info_data',
  'qz_app_sys_cache',
  'qz_app_version_cache',
  'qz_app_log_file_data',
  'qz_app_compressed_logs_data',
  'qz_app_new_feature_data',
  'qz_app_back_refresh_cache',
  'qz_app_section_post_info',
  'qz_app_search_record',
  'qz_app_pre_api_data',
]

/** A page stores its result for the previous page under this prefix and a number. */
export const CALLBACK_ID_PREFIX = 'qz_app_pre_callback_id_'
const prefixes = [CALLBACK_ID_PREFIX, 'qz_app_pre_section_id_', 'qz_app_pre_hot_id_']

/** Other applications share this storage, so the pages may only use these keys. */
export const isAppStorageKey = (key: string): boolean =>
  keys.includes(key) || prefixes.some((prefix) => key.startsWith(prefix))
