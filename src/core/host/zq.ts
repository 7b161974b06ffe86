type HostCall = (argument?: unknown) => unknown

/** The native app's API for its mini-programs. Older versions lack some of the methods. */
export interface ZqObject {
  fetch?: (url: string, options: object) => Promise<HostResponse>
  log?: (entry: { type: string; content: string }) => void
  addEventListener?: (listener: { type: string; func: (event: unknown) => void }) => void
  getFileSystemManager?: () => Record<string, unknown>
  getBackgroundAudioManager?: () => Record<string, unknown>
  getUpdateManager?: () => Record<string, HostCall | undefined>
  [method: string]: unknown
}

export interface HostResponse {
  data?: unknown
  header?: Record<string, string>
  text(): string | Promise<string>
}

export const ZQ = (window as { ZQ?: ZqObject }).ZQ
