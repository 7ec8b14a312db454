/*
 * Finds the text at a dotted key in a bundle's tree and fills its placeholders. The key goes
 * through findNode, and the text then through fillPlaceholders, or through renderTranslation when
 * options are given. That one gets the filling as a function, so that it can find the tags before
 * any value is in the text.
 */
import type { ReactNode } from 'react'
import { toReadableName } from '../text/readableName'
import { escapeMarks, notePlainValues } from './plainValues'
import { type RenderOptions, renderTranslation } from './renderTranslation'

/** The texts of a bundle, by the parts of their keys. */
export interface TextTree {
  [key: string]: string | TextTree
}

export interface TranslationParams {
  /** Any number but 1 takes the plural text. */
  count?: unknown
  /** Returned when there is no such text. */
  defaultValue?: string
  [placeholder: string]: unknown
}

export interface Translator {
  (key: string, params?: TranslationParams): string
  /** The text with its numbered tags as components, or as markdown. */
  (key: string, params: TranslationParams | undefined, options: RenderOptions): ReactNode
}

/** What stands at a dotted path of the tree. */
export function findNode(tree: TextTree | undefined, path: string): string | TextTree | undefined {
  let node: string | TextTree | undefined = tree
  for (const key of path.split('.')) {
    // This also ends a path that goes on past a text, and keeps a key such as "constructor" from
    // finding what objects inherit.
    if (typeof node !== 'object' || !Object.hasOwn(node, key)) return undefined
    node = node[key]
  }
  return node
}

function fillPlaceholders(text: string, params: TranslationParams | undefined, tenantName?: string): string {
  if (!text.includes('{{')) return text
  const fill = (write: (value: string) => string) =>
    text.replace(/\{\{(\w+)\}\}/g, (placeholder, name: string) => {
      if (name === 'tenantName' && tenantName !== undefined) return write(tenantName)
      // A count that isn't given is written as 0, although translate then takes the text without
      // "_plural".
      const value = params?.[name] ?? (name === 'count' ? 0 : undefined)
      return value === undefined ? placeholder : write(toReadableName(String(value)))
    })
  // Filled twice, so that keepValuesPlain can later find the escaped text by the plain one.
  return notePlainValues(fill(String), fill(escapeMarks))
}

export function createTranslator(texts: TextTree | undefined, tenantName?: string): Translator {
  function translate(key: string, params?: TranslationParams): string
  function translate(key: string, params?: TranslationParams, options?: RenderOptions): ReactNode
  function translate(key: string, params?: TranslationParams, options?: RenderOptions) {
    const count = params?.count
    // A count of 0 or 2 looks for "items_plural"; 1, or "2" as a string, looks for "items".
    const path = typeof count === 'number' && count !== 1 ? `${key}_plural` : key
    const text = findNode(texts, path)
    if (text === undefined || typeof text === 'object') {
      // An empty defaultValue counts as given. Without one the path shows between brackets, as in
      // "[items_plural]".
      return params?.defaultValue === undefined ? `[${path}]` : params.defaultValue
    }
    const fill = (part: string) => fillPlaceholders(part, params, tenantName)
    return options ? renderTranslation(String(text), options, fill) : fill(String(text))
  }
  return translate
}
