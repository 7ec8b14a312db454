/*
 * Turns a key of an enum into the props that a component needs to show it: a translated title, an
 * icon and perhaps a colour. The hook returns a function instead of the props, so one call serves
 * any number of enums and keys, also inside loops where hooks can't be called.
 */
import { useCallback } from 'react'
import type { EnumDefinition } from '@/core/enums/registry'
import type { TranslationParams } from '@/core/i18n/translator'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import type { ThemeColorName } from '@/core/theme/themeInput'
import type { IconName } from '@/ui/icons/iconNames'
import { getEnumIcon } from '@/ui/primitives/EnumValueIcon'

/**
 * Gives undefined for null, undefined and an empty key, and also for a key that the enum doesn't
 * have or that has no colour.
 */
const getEnumColor = (
  enumeration: EnumDefinition,
  key: string | null | undefined,
): ThemeColorName | undefined => (key ? enumeration.enum[key]?.color : undefined)

/**
 * Don't use "icon" or "color" as the attribute: those properties are written after the title and
 * would replace it.
 */
interface EnumAttributesOptions<Attribute extends string> {
  /** Takes another title of the key. */
  variant?: string
  params?: TranslationParams
  /** The name under which the title is returned; "label" when absent. */
  attribute?: Attribute
}

/**
 * With the attribute "title" this becomes { title, icon, color? }.
 */
type EnumAttributes<Attribute extends string> = { [name in Attribute]: string } & {
  icon: IconName
  color?: ThemeColorName
}

type GetEnumAttributes = <Attribute extends string = 'label'>(
  enumeration: EnumDefinition,
  key: string | null | undefined,
  options?: EnumAttributesOptions<Attribute>,
) => EnumAttributes<Attribute>

/** Title, icon and colour of an enum's key, as the props of whatever shows it. */
export function useEnumAttributes(): GetEnumAttributes {
  const translateEnum = useTranslateEnum()
  // Callers can list the function as a dependency, since it changes only when translateEnum does.
  return useCallback<GetEnumAttributes>(
    <Attribute extends string = 'label'>(
      enumeration: EnumDefinition,
      key: string | null | undefined,
      { variant, params, attribute }: EnumAttributesOptions<Attribute> = {},
    ) =>
      ({
        [attribute ?? 'label']: translateEnum(enumeration, key, params, variant),
        icon: getEnumIcon(enumeration, key),
        color: getEnumColor(enumeration, key),
      }) as EnumAttributes<Attribute>,
    [translateEnum],
  )
}
