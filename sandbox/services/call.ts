import type { Answers } from './answers'
import type { Community } from './community'
import type { Account } from './data/accounts'

/** An answer that says no. */
export class Refusal extends Error {
  constructor(
    readonly status: string,
    message: string,
    readonly data: unknown = null,
  ) {
    super(message)
  }
}

export const gone = () => new Refusal('69005', '该帖子已被删除')
export const forbidden = () => new Refusal('55004', '您没有权限查看该内容或内容不存在')

/** Tests that run side by side take a community each. */
export const worldName = (cookie?: string | null): string =>
  /(?:^|; )sandbox_world=([^;]+)/.exec(cookie ?? '')?.[1] ?? ''

export interface Call<Body = unknown> {
  world: Community
  /** Also a guest. */
  user: Account
  /** The user, or a refusal when nobody is signed in. */
  member(): Account
  moderator(): Account
  /** Values from the path. */
  at: Record<string, string>
  query: Record<string, string>
  body: Body
  request: Request
}

export interface Route {
  method: string
  path: string
  /** Returns the data of the answer, or a whole response. */
  answer(call: Call): unknown
}

/** Data without optional fields: a record that has some needs its line in `Answers`. */
type Whole =
  undefined | null | string | number | boolean | Response | Whole[] | { [name: string]: Whole }

interface Verb {
  <Body = Record<string, string>>(path: keyof Answers, answer: (call: Call<Body>) => unknown): Route
  <Body = Record<string, string>>(
    path: string,
    answer: (call: Call<Body>) => Whole | Promise<Whole>,
  ): Route
}

const route =
  (method: string): Verb =>
  (path: string, answer: (call: never) => unknown): Route => ({
    method,
    path,
    // Bodies are what the client's own types say; nobody else calls the sandbox.
    answer: answer as Route['answer'],
  })

export const get = route('GET')
export const post = route('POST')
export const put = route('PUT')
export const del = route('DELETE')
