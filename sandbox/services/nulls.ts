/*
 * Reads the declared answer types with the TypeScript compiler and uses them to complete response
 * data at run time. The route selects a type, then the data and its type are walked in parallel,
 * and optional fields without a value become null. Data for a route without a declared type passes
 * through unchanged.
 */
import { createRequire } from 'node:module'
import { resolve } from 'node:path'
import type { Type } from 'typescript'

function readAnswers() {
  // Loaded at the first response, because the compiler would slow down the start.
  const ts = createRequire(import.meta.url)('typescript') as typeof import('typescript')
  const file = resolve('sandbox/services/answers.ts')
  // Without strict mode, the type of an optional field doesn't include undefined, so its
  // properties can be looked up directly.
  const program = ts.createProgram([file], { lib: ['lib.es5.d.ts'], strict: false, types: [] })
  const checker = program.getTypeChecker()
  const module = checker.getSymbolAtLocation(program.getSourceFile(file)!)!
  const [answers] = checker.getExportsOfModule(module)
  const routes = checker.getDeclaredTypeOfSymbol(answers)

  function fill(value: unknown, type?: Type): unknown {
    if (!type || typeof value !== 'object' || value === null) return value
    if (Array.isArray(value)) return value.map((item) => fill(item, type.getNumberIndexType()))
    const record: Record<string, unknown> = {}
    for (const [name, inner] of Object.entries(value)) {
      const field = type.getProperty(name)
      const innerType = field ? checker.getTypeOfSymbol(field) : type.getStringIndexType()
      // Undefined fields are left out here; the loop below turns them into null if they are
      // optional.
      if (inner !== undefined) record[name] = fill(inner, innerType)
    }
    for (const { name, flags } of type.getProperties())
      if (flags & ts.SymbolFlags.Optional) record[name] ??= null
    return record
  }
  return (route: string, data: unknown) => {
    const field = routes.getProperty(route)
    return fill(data, field && checker.getTypeOfSymbol(field))
  }
}

/**
 * Kept for the life of the process, because creating the program is slow.
 */
let fillAnswer: ReturnType<typeof readAnswers> | undefined

/** Sets the missing fields of a record to null, like the real services. */
export function withNulls(route: string, data: unknown): unknown {
  fillAnswer ??= readAnswers()
  return fillAnswer(route, data)
}
