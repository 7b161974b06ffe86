import { host } from '#host'
import { StatusCode } from '../core/env'

const USER_INFO = '/qzperson/app/user/v1/users/info'

let hasAsked = false

export function openLogin(): void {
  hasAsked = true
  host.goLogin(false)
}

/** Opens the login only once, because guests who cancel it can go on reading. */
export function askToSignIn(url: string, status: string): void {
  if (url !== USER_INFO || ![StatusCode.NO_LOGIN, '0'].includes(status)) return
  const isGuest = status === StatusCode.NO_LOGIN
  if (isGuest && !hasAsked) host.goLogin(false)
  hasAsked = isGuest
}
