import { getRequest } from '../core/requests'
import { showOperationError } from '../core/requests/failureToasts'

/** The older app signs nobody out itself. */
export async function logout(): Promise<void> {
  const answer = await getRequest({ url: '/qzapi/user/v1/logout' })
  if (answer.status === '0') window.location.reload()
  else showOperationError(answer)
}
