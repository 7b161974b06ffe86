interface NativeWindow {
  Native: { callJava(text: string): void }
  NimboIOSDelegate: { callIOS(text: string): void }
}

const native = window as unknown as NativeWindow

/** Throws if the app's object is missing, so that the calling page notices the failure. */
export const callAndroid = (text: string): void => native.Native.callJava(text)
export const callIOS = (text: string): void => native.NimboIOSDelegate.callIOS(text)

/** Builds a message. The native side expects lists as lists and any other value as text. */
export function message(uri: string, members: Record<string, unknown> = {}): string {
  const all: Record<string, unknown> = { uri }
  for (const name of Object.keys(members)) {
    const value = members[name]
    all[name] = Array.isArray(value) ? value : String(value ?? '')
  }
  return JSON.stringify(all)
}
