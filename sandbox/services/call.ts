import type { Answers } from './answers'
import type { Community } from './community'
import type { Account } from './data/accounts'

/** Routes throw it to send an error response. */
export class ServiceError extends Error {
  constructor(
    readonly status: string,
    message: string,
    readonly data: unknown = null,
  ) {
    super(message)
  }
}

export const gone = () => new ServiceError('69005', '该帖子已被删除')
export const forbidden = () => new ServiceError('55004', '您没有权限查看该内容或内容不存在')

/** Name of the visitor's copy of the sample data, from the cookie. Parallel tests use one each. */
export const sampleDataName = (cookie?: string | null): string =>
  /(?:^|; )sandbox_world=([^;]+)/.exec(cookie ?? '')?.[1] ?? ''

export interface Call<Body = unknown> {
  world: Community
  /** May be a guest. */
  user: Account
  /** Returns the signed-in user. Throws a `ServiceError` for a guest. */
  member(): Account
  moderator(): Account
  /** Parameters of the path. */
  at: Record<string, string>
  query: Record<string, string>
  body: Body
  request: Request
}

export interface Route {
  method: string
  path: string
  /** Returns the data of the response, or a complete `Response`. */
  answer(call: Call): unknown
}

/**
 * Return type of routes that `Answers` doesn't list. Interfaces cause a type error here: list their
 * routes in `Answers`, so that the sandbox sends missing fields as null, like the real services.
 */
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
    // The type of the body isn't checked, because only the client calls the sandbox.
    answer: answer as Route['answer'],
  })

export const get = route('GET')
export const post = route('POST')
export const put = route('PUT')
export const del = route('DELETE')
