let waiting: (() => void)[] | undefined = []

/** For work of the start that the first screen can do without. */
export function afterMount(run: () => void): void {
  if (waiting) waiting.push(run)
  else run()
}

export function announceMount(): void {
  const works = waiting ?? []
  waiting = undefined
  for (const run of works) run()
}
