import { host } from '#host'
import { StatusCode } from '../core/env'

const USER_INFO = '/qzperson/app/user/v1/users/info'

let isAsked = false

/**
 * The service tells at the start, and then from time to time, whether somebody is signed in. The app
 * asks once when nobody is: guests who decline may read on.
 */
export function askToSignIn(url: string, status: string): void {
  if (url !== USER_INFO || ![StatusCode.NO_LOGIN, '0'].includes(status)) return
  const isGuest = status === StatusCode.NO_LOGIN
  if (isGuest && !isAsked) host.goLogin()
  isAsked = isGuest
}
