/**
 * Damps a pull: with a knee of 100, distances 80, 150 and 300 give 80, 125 and 175.
 */
export function easePull(distance: number, knee: number): number {
  if (distance <= knee) return Math.round(distance)
  if (distance < 2 * knee) return Math.round(knee + (distance - knee) / 2)
  return Math.round(1.5 * knee + (distance - 2 * knee) / 4)
}
