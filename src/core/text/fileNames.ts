export const getFileNameFromPath = (path: string): string => path.slice(path.lastIndexOf('/') + 1)

/** Returns the extension without its dot. Names such as ".profile" have none. */
export function getFileExtension(name: string): string {
  const dot = name.lastIndexOf('.')
  return dot > 0 ? name.slice(dot + 1) : ''
}
