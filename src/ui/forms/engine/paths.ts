// Paths into a form's data: keys and list positions joined by dots, as in "shifts.3.start_time".

type Container = Record<string, unknown>

/** Whether a value is made of further values; a date or a file is one value. */
export function isContainer(value: unknown): value is Container {
  if (Array.isArray(value)) return true
  if (typeof value !== 'object' || value === null) return false
  const prototype = Object.getPrototypeOf(value)
  return prototype === Object.prototype || prototype === null
}

/** Far beyond the end of a list, a number is a key of its own, such as that of a rate. */
const isPosition = (key: string, list: readonly unknown[] = []) =>
  /^(0|[1-9]\d*)$/.test(key) && Number(key) < list.length + 10_000

const readKey = (container: Container, key: string): unknown =>
  Object.hasOwn(container, key) ? container[key] : undefined

/** A key that somebody has made up, as a part of a path: there a dot, a space or a mere number means something. */
export const toPathPart = (key: string): string =>
  key.replace(/[%. ]|^\d(?=\d*$)/g, (character) => `%${character.charCodeAt(0).toString(16)}`)

/** A path, or a part of one, with such keys as they are. */
export const toPlainPath = (path: string): string =>
  path.replace(/%([\da-f]{2})/g, (_, code: string) => String.fromCharCode(Number.parseInt(code, 16)))

export function getAtPath(data: unknown, path: string): unknown {
  let value = data
  for (const part of path.split('.')) {
    if (!isContainer(value)) return undefined
    value = readKey(value, toPlainPath(part))
  }
  return value
}

export interface DataEditor {
  /** Makes what is missing on the way: a list before a position, an object otherwise. */
  set: (path: string, value: unknown) => void
  /** Does nothing when the way to it is missing. */
  remove: (path: string) => void
  data: object
}

/** Edits a copy of the data; what isn't edited is shared with the original. */
export function editData(original: object): DataEditor {
  const copies = new Set<unknown>()

  function copy(container: Container): Container {
    const copied = Array.isArray(container) ? ([...container] as unknown as Container) : { ...container }
    copies.add(copied)
    return copied
  }

  const data = copy(original as Container)

  function enter(container: Container, part: string, next: string, create: boolean): Container | undefined {
    const key = toPlainPath(part)
    const found = readKey(container, key)
    // a list keeps no names; the platform writes an empty object as a list
    const isNameless = create && Array.isArray(found) && !isPosition(next, found)
    if (copies.has(found) && !isNameless) return found as Container
    if (!isContainer(found) && !create) return undefined
    const usable = isNameless ? { ...found } : isContainer(found) ? found : undefined
    const entered = copy(usable ?? (isPosition(next) ? ([] as unknown as Container) : {}))
    container[key] = entered
    return entered
  }

  function findOwner(parts: string[], create: boolean): Container | undefined {
    let owner: Container | undefined = data
    for (let index = 0; owner && index < parts.length - 1; index++) {
      owner = enter(owner, parts[index]!, parts[index + 1]!, create)
    }
    return owner
  }

  return {
    data,
    set(path, value) {
      const parts = path.split('.')
      const owner = findOwner(parts, true)
      if (owner) owner[toPlainPath(parts.at(-1)!)] = value
    },
    remove(path) {
      const parts = path.split('.')
      const owner = findOwner(parts, false)
      if (owner) delete owner[toPlainPath(parts.at(-1)!)]
    },
  }
}

/** The paths of an object's innermost values. Deeper than `depth` levels, a value counts as a whole. */
export function flattenKeys(value: object, prefix = '', depth = Number.POSITIVE_INFINITY): string[] {
  return Object.entries(value).flatMap(([key, inner]) => {
    const path = `${prefix}${key}`
    if (depth === 0 || !isContainer(inner)) return path
    if (!Array.isArray(inner)) return flattenKeys(inner, `${path}.`, depth - 1)
    return inner.flatMap((item, position) => {
      const itemPath = `${path}.${position}`
      return isContainer(item) ? flattenKeys(item, `${itemPath}.`, depth - 1) : itemPath
    })
  })
}

/** A path, a path with one "*", or an expression. */
export type FieldPathPattern = string | RegExp

const escapeExpression = (text: string) => text.replace(/[-[\]/{}()*+?.\\^$|]/g, '\\$&')

function toExpression(pattern: FieldPathPattern, wildcard: string): FieldPathPattern {
  if (pattern instanceof RegExp || !pattern.includes('*')) return pattern
  const [before = '', ...after] = pattern.split('*')
  return new RegExp(`^${escapeExpression(before)}${wildcard}${escapeExpression(after.join('*'))}$`, 's')
}

const matches = (path: string, pattern: FieldPathPattern) =>
  typeof pattern === 'string' ? path === pattern : path.search(pattern) !== -1

/** The keys that match a pattern; "*" stands for anything, dots included. */
export function filterKeysByPatterns(
  keys: readonly string[],
  patterns: readonly FieldPathPattern[],
  convert = true,
): string[] {
  const tests = convert ? patterns.map((pattern) => toExpression(pattern, '.+')) : patterns
  return keys.filter((key) => tests.some((test) => matches(key, test)))
}

/**
 * The paths that each pattern stands for, where "*" is one position in a list. A plain path stands for
 * itself, whether it is among the paths or not.
 */
export function resolveFieldPatterns(
  paths: readonly string[],
  patterns: readonly FieldPathPattern[],
): string[] {
  return patterns.flatMap((pattern) => {
    const test = toExpression(pattern, '\\d+')
    return typeof test === 'string' ? test : paths.filter((path) => matches(path, test))
  })
}
