export const getFileNameFromPath = (path: string): string => path.slice(path.lastIndexOf('/') + 1)

/** Without the dot, in the case it was written; a name such as ".profile" has none. */
export function getFileExtension(name: string): string {
  const dot = name.lastIndexOf('.')
  return dot > 0 ? name.slice(dot + 1) : ''
}
