/** CSRF tokens. Requests without one are accepted: pages send some before they have one. */
export interface Tokens {
  current(): string
  expire(): void
  check(request: Request, path: string): Response | undefined
}

/**
 * Maps each path that hands out a token to the name of the field in `data` that holds it.
 */
const refreshes: Record<string, string> = {
  '/qzperson/v1/csrf-token': 'token',
  '/enperson/v1/csrf-token': 'token',
  '/paper/services/v1/csrf-token/refresh': 'csrfToken',
}

export function createTokens(): Tokens {
  let turn = 1
  const current = () => `sandbox-token-${turn}`
  return {
    current,
    expire: () => {
      turn++
    },
    check(request, path) {
      // Comes before the comparison, so that a page whose token has expired can still fetch a new
      // one: after one `expire`, `sandbox-token-1` is refused and this returns `sandbox-token-2`.
      if (path in refreshes)
        return Response.json({
          status: '0',
          message: 'success',
          data: { [refreshes[path]]: current() },
        })
      const name = path.startsWith('/paper/') ? 'x-csrf-token' : 'QZ-XSRF-TOKEN'
      const sent = request.headers.get(name)
      return sent && sent !== current()
        ? Response.json({ status: '47004', message: '令牌已失效', data: null })
        : undefined
    },
  }
}
