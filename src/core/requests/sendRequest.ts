import { ZQ } from '../host/zq'
import { pexaFetch } from './pexaFetch'
import { webFetch } from './webFetch'

/** Chooses the way: through the host where it sends requests, else through the browser. */
export const sendRequest = ZQ?.fetch ? pexaFetch : webFetch
