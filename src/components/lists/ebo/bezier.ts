/**
 * Maps progress from 0 to 1 along a cubic Bézier curve with ends (0,0) and (1,1). Up to five
 * Newton steps find the `t` whose x equals the input; its y is the result.
 */
export function bezierEasing(x1: number, y1: number, x2: number, y2: number) {
  const cubic = (p1: number, p2: number) => {
    const c = 3 * p1
    const b = 3 * (p2 - p1) - c
    const a = 1 - c - b
    return {
      at: (t: number) => ((a * t + b) * t + c) * t,
      slope: (t: number) => (3 * a * t + 2 * b) * t + c,
    }
  }
  const x = cubic(x1, x2)
  const y = cubic(y1, y2)
  return (input: number): number => {
    if (input <= 0) return 0
    if (input >= 1) return 1
    let t = input
    for (let step = 0; step < 5; step++) {
      const slope = x.slope(t)
      // Dividing by a zero slope would make `t` infinite or NaN.
      if (!slope) break
      t -= (x.at(t) - input) / slope
    }
    return y.at(t)
  }
}
