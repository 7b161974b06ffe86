let waiting: (() => void)[] | undefined = []

/** For work that must not delay the first screen. Runs at once if that is already shown. */
export function afterMount(run: () => void): void {
  if (waiting) waiting.push(run)
  else run()
}

export function runAfterMountCallbacks(): void {
  const callbacks = waiting ?? []
  waiting = undefined
  for (const run of callbacks) run()
}
