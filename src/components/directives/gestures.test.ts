/*
 * Checks which gesture `chooseGesture` finds for a touch, given its move, its duration and the
 * gestures that have handlers.
 */
import { expect, test } from 'vitest'
import { chooseGesture, type Gesture } from './gestures'

const start = { x: 100, y: 100, time: 1000 }

// Includes the limits: 300 ms is still a click and 800 ms already a press; 10 px down is a swipe,
// while 19 px by 9 px needs a handler to be one.
test.each<{ move: [number, number]; ms: number; handlers?: Gesture[]; gesture?: Gesture }>([
  { move: [0, 0], ms: 200, gesture: 'click' },
  { move: [0, 0], ms: 300, gesture: 'click' },
  { move: [0, 0], ms: 500, gesture: undefined },
  { move: [0, 0], ms: 800, gesture: 'press' },
  { move: [-30, 5], ms: 200, gesture: 'left' },
  { move: [25, 0], ms: 200, gesture: 'right' },
  { move: [5, -40], ms: 200, gesture: 'up' },
  { move: [5, 40], ms: 200, gesture: 'down' },
  { move: [3, 2], ms: 200, gesture: 'click' },
  { move: [-19, 9], ms: 200, gesture: 'click' },
  { move: [3, 2], ms: 500, gesture: undefined },
  { move: [0, 10], ms: 200, gesture: 'down' },
  { move: [-19, 9], ms: 200, handlers: ['left'], gesture: 'left' },
  { move: [-19, 9], ms: 200, handlers: ['right'], gesture: 'click' },
])('a touch of $ms ms that moves by $move (handlers: $handlers) counts as $gesture', (c) => {
  // Positive y points down, so [5, 40] ends at y 140.
  const end = { x: start.x + c.move[0], y: start.y + c.move[1], time: start.time + c.ms }
  expect(chooseGesture(start, end, (name) => Boolean(c.handlers?.includes(name)))).toBe(c.gesture)
})
