import type { Translator } from '@/core/i18n/translator'

/** What a path is called by the attributes in it, the last one first; empty when it holds none. */
export const nameAttributeOfPath = (path: string, attribute: Translator): string =>
  path
    .split('.')
    .toReversed()
    .map((key) => key && attribute(key, { defaultValue: '' }))
    .find(Boolean) ?? ''
