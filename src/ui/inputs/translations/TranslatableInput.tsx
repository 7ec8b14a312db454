import styled from '@emotion/styled'
import { useLocale } from '@/core/i18n/locale'
import type { Locale, TranslationValue } from '@/core/i18n/translationValue'
import { useTenantLocales } from '@/core/tenant/useTenantLocales'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { mobileMedia } from '@/ui/layout/breakpoints'
import { LocaleFlag, nameLanguage } from '@/ui/primitives/LocaleFlag'
import { ownProps, space } from '@/ui/theme/styles'
import { splitInputProps } from '../inputWrapperProps'
import { TextInput, type TextInputProps } from '../text/TextInput'

type TranslatableControlProps = FormControlProps<TranslationValue>

interface TranslatableInputProps
  extends TranslatableControlProps,
    Omit<TextInputProps, keyof TranslatableControlProps> {
  horizontal?: boolean
}

/** One text in every language of the tenant. */
export function TranslatableInput({ horizontal, ...props }: TranslatableInputProps) {
  const [controlProps, wrapper, element] = splitInputProps(props)
  const control = useFormControl<TranslationValue>(controlProps)
  const { locale: ownLocale } = useLocale()
  const locales = useTenantLocales()
  const isMultiple = locales.length > 1
  const label = element['aria-label']
  const nameInput = (locale: Locale) => {
    const language = nameLanguage(locale, ownLocale)
    return label ? `${label} (${language})` : language
  }
  // a text from before there were languages is no set of texts
  const texts: TranslationValue =
    control.value && typeof control.value === 'object' && !Array.isArray(control.value) ? control.value : {}

  return (
    <Inputs
      role={isMultiple ? 'group' : undefined}
      {...(isMultiple && control.groupAttributes)}
      horizontal={horizontal}
    >
      {locales.map((locale, index) => (
        <TextInput
          key={locale}
          beginLabel={isMultiple ? <LocaleFlag locale={locale} /> : undefined}
          {...(index === 0 && control.inputAttributes)}
          {...wrapper}
          {...element}
          {...(isMultiple && { 'aria-label': nameInput(locale) })}
          autoFocus={index === 0 && (element.autoFocus ?? control.inputAttributes.autoFocus)}
          value={texts[locale] ?? ''}
          onChange={(text) => control.onChange({ ...texts, [locale]: text })}
        />
      ))}
    </Inputs>
  )
}

/** One below the other, or side by side in equal shares. */
export const Inputs = styled('div', ownProps())<{ horizontal?: boolean }>`
  flex: 1 1 auto;
  display: flex;
  flex-direction: ${({ horizontal }) => (horizontal ? 'row' : 'column')};
  gap: ${space(1)};
  min-width: 0;

  > * {
    flex: ${({ horizontal }) => (horizontal ? '1 1 0' : 'none')};
  }

  ${mobileMedia} {
    flex-direction: column;

    > * {
      flex: none;
    }
  }
`
