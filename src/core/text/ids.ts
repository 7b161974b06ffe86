const platformUuid = (): string | undefined =>
  (crypto as { randomUUID?: () => string }).randomUUID?.()

const hexDigit = (below: number): string => Math.floor(Math.random() * below).toString(16)

const hexUuid = (): string =>
  '10000000100040008000100000000000'.replace(/[018]/g, (place) =>
    place === '8' ? '89ab'[Math.floor(Math.random() * 4)] : hexDigit(16),
  )

export const generateUuid = (): string => platformUuid() ?? hexUuid()

/** Contains only hexadecimal digits, as required for tracing requests in the services. */
export function createUuid(): string {
  const uuid = platformUuid()
  return uuid ? uuid.replace(/-/g, uuid[0]) : hexUuid()
}
