/*
 * Builds select options from the keys of an enum, with title, icon and color. The list is memoized
 * by the identity of each input: an array or object written inline gives a new list on every
 * render, and `createOptionFinder`, which caches by list, then starts anew too.
 */
import { useMemo } from 'react'
import type { EnumDefinition } from '@/core/enums/registry'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { toIconName } from '../icons/toIconName'
import { type SelectOption, sortByLabel } from './option'

export interface EnumOptionsInput<Key extends string = string> {
  enumeration: EnumDefinition<Key>
  /** The keys to offer, in this order. */
  only?: readonly Key[]
  /**
   * Wins over `only`: a key in both is left out.
   */
  except?: readonly Key[]
  sort?: boolean
  showDescription?: boolean
  /** An option that stands for no key, such as "All". */
  nullOption?: Partial<SelectOption>
  /** Another set of titles, such as those for workers. */
  titleVariant?: string
}

const readTitle = (meta: object) =>
  'title' in meta && typeof meta.title === 'string' ? meta.title : undefined

/** An option for each key of an enum. */
export function useEnumOptions<Key extends string>(input: EnumOptionsInput<Key>): SelectOption[] {
  const { enumeration, only, except, sort, showDescription, nullOption, titleVariant } = input
  const translate = useTranslateEnum()
  return useMemo(() => {
    const options = (only ?? enumeration.keys)
      .filter((key) => !except?.includes(key))
      .map((key): SelectOption => {
        // A title in here goes before the translation, and so before `titleVariant` as well.
        const meta = enumeration.enum[key]
        const description = showDescription && translate(enumeration, key, undefined, 'description')
        return {
          value: key,
          label: readTitle(meta) ?? translate(enumeration, key, undefined, titleVariant),
          icon: toIconName(meta.icon),
          color: meta.color ?? 'muted',
          meta: description ? [{ key: 'description', label: description }] : undefined,
        }
      })
    // The value is set last, so it is null whatever `nullOption` holds, while a color given there
    // replaces the muted one.
    if (nullOption) options.unshift({ color: 'muted', ...nullOption, value: null })
    return sort ? sortByLabel(options) : options
  }, [enumeration, only, except, sort, showDescription, nullOption, titleVariant, translate])
}
