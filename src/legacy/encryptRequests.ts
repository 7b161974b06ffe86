/** Older posts name their pictures by plain addresses, which an encrypted page may not load. */
export function encryptRequests(): void {
  if (window.location.protocol !== 'https:') return
  const policy = document.createElement('meta')
  policy.httpEquiv = 'Content-Security-Policy'
  policy.content = 'upgrade-insecure-requests'
  document.head.append(policy)
}
