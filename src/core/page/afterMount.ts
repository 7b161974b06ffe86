let waiting: (() => void)[] | undefined = []

/** Delays `run` until the first screen is shown. Runs it at once if it already is. */
export function afterMount(run: () => void): void {
  if (waiting) waiting.push(run)
  else run()
}

export function announceMount(): void {
  const callbacks = waiting ?? []
  waiting = undefined
  for (const run of callbacks) run()
}
