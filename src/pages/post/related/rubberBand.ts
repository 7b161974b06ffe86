/** Past its ends, a strip moves less than the finger, and no further than `distance`. */
export function rubberBand(wanted: number, longest: number, distance: number): number {
  const soft = distance * 1.5
  const band = (over: number) => Math.min((soft * over) / (over + soft), distance)
  if (wanted >= 0) return band(wanted)
  const past = -wanted - longest
  return past > 0 ? -longest - band(past) : wanted
}
