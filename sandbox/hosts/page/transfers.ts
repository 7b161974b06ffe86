/*
 * Simulates the file uploads and downloads of an app with real requests. Both entry points run
 * inside `withCallbacks`, which reports the outcome through the callbacks as well as the returned
 * promise. `postFile` does the actual upload without any callbacks and returns the response's
 * text.
 */
import { addFile, fileName, findFile, readBytes } from './files'
import { request, textOf } from './network'

interface Callbacks {
  onProgress?: (value: { progress: number }) => void
  onSuccess?: (value: unknown) => void
  onError?: (error: unknown) => void
}

interface Transfer extends Callbacks {
  url: string
  filePath: string
  fileName?: string
  name?: string
  method?: string
  formData?: Record<string, string>
  header?: Record<string, string>
  body?: string
  timeout?: number
}

/** The browser must set a form's content type itself, because it contains the boundary. */
function withoutContentType(header: Record<string, string> = {}): Record<string, string> {
  // Header names are case-insensitive, so "Content-Type" and "content-type" must both go.
  const remaining = Object.entries(header).filter(([name]) => name.toLowerCase() !== 'content-type')
  return Object.fromEntries(remaining)
}

async function withCallbacks<T>(callbacks: Callbacks, work: () => Promise<T>): Promise<T> {
  try {
    callbacks.onProgress?.({ progress: 20 })
    const result = await work()
    callbacks.onProgress?.({ progress: 100 })
    callbacks.onSuccess?.(result)
    return result
  } catch (error) {
    callbacks.onError?.(error)
    // Thrown again so that callers who await the promise see the failure too, not only `onError`.
    throw error
  }
}

export async function postFile(transfer: Transfer): Promise<string> {
  const form = new FormData()
  for (const [key, value] of Object.entries(transfer.formData ?? {})) form.append(key, value)
  const file = await readBytes(transfer.filePath)
  // `||` instead of `??` makes empty names fall back as well.
  form.append(transfer.name || 'file', file, transfer.fileName || fileName(transfer.filePath))
  const headers = withoutContentType(transfer.header)
  const method = (transfer.method ?? 'post').toUpperCase()
  const { response, body } = await request(
    transfer.url,
    { method, headers, body: form },
    transfer.timeout,
  )
  const text = await textOf(body)
  // The server's own text takes precedence. A 413 response with an empty body throws an object
  // with the `errorCode` "413" instead.
  if (!response.ok)
    throw text || { errorCode: String(response.status), errorMessage: 'upload failed' }
  return text
}

/**
 * `postFile` throws unless the response is successful, so the fixed status is only reached after a
 * success.
 */
export const uploadFile = (transfer: Transfer) =>
  withCallbacks(transfer, async () => ({ statusCode: 200, data: await postFile(transfer) }))

export const downloadFile = (transfer: Transfer) =>
  withCallbacks(transfer, async () => {
    const { url, method = 'get', header, body, timeout } = transfer
    // An empty body becomes undefined, because `fetch` refuses a GET request with any body, even
    // an empty string.
    const init = { method: method.toUpperCase(), headers: header, body: body || undefined }
    const { response, body: bytes } = await request(url, init, timeout)
    if (!response.ok) throw { errorCode: String(response.status), errorMessage: 'download failed' }
    const path = `${transfer.filePath || './download/'}/${transfer.fileName || 'fileName'}`
    // Records the address and size, not the bytes. Callers must use the path returned here, which
    // is also the one that `findFile` gets.
    const tempFilePath = addFile(path, { url: response.url, size: bytes.size })
    return { tempFilePath, size: findFile(tempFilePath)?.size }
  })
