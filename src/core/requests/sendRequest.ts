/*
 * Chooses once, on loading: `pexaFetch` if the native app offers `fetch`, otherwise `webFetch`.
 */
import { ZQ } from '../host/zq'
import { pexaFetch } from './pexaFetch'
import { webFetch } from './webFetch'

export const sendRequest = ZQ?.fetch ? pexaFetch : webFetch
