function readQuery(query: string): Record<string, string> {
  const members: Record<string, string> = {}
  for (const part of query.split('&')) {
    const [key, value = ''] = part.split('=')
    // Not `decodeURIComponent`: a decoded "#" or "?" in the file name would end the URL's path.
    members[key] = decodeURI(value)
  }
  return members
}

function showImage(): void {
  const { filePath, fileName, suffix } = readQuery(window.location.search.slice(1))
  const { href } = new URL(`file://${filePath}/${fileName}.${suffix}`)
  // A quote in the link must not end the URL: the rest could load pictures from other servers.
  const address = href.replace(/"/g, '%22')
  document.getElementById('loading')!.style.backgroundImage = `url("${address}")`
}

window.addEventListener('load', showImage)

export {}
