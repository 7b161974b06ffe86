/**
 * Starts a download by clicking a temporary link. Without a `type` the address counts as a blob
 * URL, which is revoked after the click.
 */
export function downloadByLink(file: { fileName: string; href: string; type?: string }): void {
  if (!file.href) return
  const link = document.createElement('a')
  link.href = file.href
  link.download = file.fileName
  link.hidden = true
  document.body.appendChild(link)
  link.click()
  if ((file.type ?? 'Blob') === 'Blob') URL.revokeObjectURL(file.href)
  link.remove()
}
