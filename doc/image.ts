function readQuery(query: string): Record<string, string> {
  const members: Record<string, string> = {}
  for (const part of query.split('&')) {
    const [key, value = ''] = part.split('=')
    // Not `decodeURIComponent`: a decoded "#" or "?" in the file name would end the URL.
    members[key] = decodeURI(value)
  }
  return members
}

function showImage(): void {
  const { filePath, fileName, suffix } = readQuery(window.location.search.slice(1))
  // `URL` escapes quotes, so the query can't add anything else to the style.
  const address = new URL(`file://${filePath}/${fileName}.${suffix}`)
  document.getElementById('loading')!.style.backgroundImage = `url("${address.href}")`
}

window.addEventListener('load', showImage)

export {}
