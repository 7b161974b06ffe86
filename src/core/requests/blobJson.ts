/** Parses a file as JSON. Resolves with null if it is not JSON, with "" if it cannot be read. */
export function readBlobJson(blob: Blob): Promise<unknown> {
  return new Promise((resolve) => {
    const reader = new FileReader()
    reader.onerror = () => resolve('')
    reader.onload = () => {
      try {
        resolve(JSON.parse(String(reader.result)))
      } catch {
        resolve(null)
      }
    }
    reader.readAsText(blob)
  })
}
