import type { Locator, Page } from 'playwright-core'

type Point = [x: number, y: number]

/**
 * Taps like on an iPhone, which reports small moves of the finger during a tap, and sends no click
 * if the page has prevented one of them. Chromium reports no such moves.
 */
export const tapLikeOnIPhone = (element: Locator): Promise<void> =>
  element.evaluate((target: HTMLElement) => {
    const { x, y } = target.getBoundingClientRect()
    const send = (type: string, move: number) => {
      const [pageX, pageY] = [x + 20 + move, y + 20]
      const touch = new Touch({
        identifier: 0,
        target,
        clientX: pageX,
        clientY: pageY,
        pageX,
        pageY,
      })
      const touches = type === 'touchend' ? [] : [touch]
      const init = { bubbles: true, cancelable: true, touches, changedTouches: [touch] }
      return target.dispatchEvent(new TouchEvent(type, init))
    }
    send('touchstart', 0)
    const sendsClick = send('touchmove', 4)
    send('touchend', 4)
    if (sendsClick) target.click()
  })

export async function fingersOn(page: Page) {
  const devtools = await page.context().newCDPSession(page)
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...points: Point[]) =>
    devtools.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: points.map(([x, y], id) => ({ x, y, id })),
    })
  async function slide(from: Point[], to: Point[]): Promise<void> {
    const steps = 8
    for (let step = 1; step <= steps; step++) {
      const part = step / steps
      const along = from.map(
        ([x, y], i): Point => [x + (to[i][0] - x) * part, y + (to[i][1] - y) * part],
      )
      await send('touchMove', ...along)
      // One event per frame, like a real screen.
      await page.waitForTimeout(16)
    }
  }
  return {
    slide,
    async drag(from: Point[], to: Point[], lift = true): Promise<void> {
      // Both at once, as in `tap`: after 400 ms without movement, the page sees a long press.
      await Promise.all([send('touchStart', ...from), slide(from, to)])
      if (lift) await send('touchEnd')
    },
    async tap(...point: Point): Promise<void> {
      // Both at once: a busy page confirms the first event late, which would make a long press.
      await Promise.all([send('touchStart', point), send('touchEnd')])
    },
    press: (...point: Point) => send('touchStart', point),
    lift: () => send('touchEnd'),
  }
}
