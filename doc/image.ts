function readQuery(query: string): Record<string, string> {
  const members: Record<string, string> = {}
  for (const part of query.split('&')) {
    const [key, value = ''] = part.split('=')
    // Escaped delimiters stay escaped: "%23" or "%3F" in a file's name would end its address.
    members[key] = decodeURI(value)
  }
  return members
}

function showImage(): void {
  const { filePath, fileName, suffix } = readQuery(window.location.search.slice(1))
  // Parsed, the address has no quote left that could end the style's text.
  const address = new URL(`file://${filePath}/${fileName}.${suffix}`)
  document.getElementById('loading')!.style.backgroundImage = `url("${address.href}")`
}

window.addEventListener('load', showImage)

export {}
