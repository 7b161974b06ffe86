/** Older posts contain http pictures, which https pages may only load through https. */
export function encryptRequests(): void {
  if (window.location.protocol !== 'https:') return
  const policy = document.createElement('meta')
  policy.httpEquiv = 'Content-Security-Policy'
  policy.content = 'upgrade-insecure-requests'
  document.head.append(policy)
}
