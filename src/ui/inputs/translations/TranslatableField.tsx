import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { useLocale } from '@/core/i18n/locale'
import type { Locale } from '@/core/i18n/translationValue'
import { useTenantLocales } from '@/core/tenant/useTenantLocales'
import { FieldLayout, type FieldLayoutProps } from '@/ui/forms/FieldLayout'
import { FormField, useFieldLabel } from '@/ui/forms/FormField'
import { LocaleFlag, nameLanguage } from '@/ui/primitives/LocaleFlag'
import { space } from '@/ui/theme/styles'
import { controlHeight } from '../InputWrapper'
import { Inputs } from './TranslatableInput'

interface TranslatableFieldProps extends FieldLayoutProps {
  /** Of the field that holds the texts; each language has a field of its own below it. */
  name: string
  labelName?: string
  autoFocus?: boolean
  horizontal?: boolean
  /** The input for one language. */
  children?: ReactNode
}

/** A field with an input for every language of the tenant. */
export function TranslatableField(props: TranslatableFieldProps) {
  const { name, labelName = name.split('.').at(-1), autoFocus, horizontal, children, ...layout } = props
  const label = useFieldLabel({ label: layout.label, labelName })
  const { locale: ownLocale } = useLocale()
  const locales = useTenantLocales()
  const nameInput = (locale: Locale) =>
    locales.length > 1 && typeof label === 'string' ? `${label} (${nameLanguage(locale, ownLocale)})` : label
  return (
    <FieldLayout {...layout} label={label}>
      <Inputs horizontal={horizontal}>
        {locales.map((locale, index) => (
          <Row key={locale}>
            {locales.length > 1 && (
              <FlagBox>
                <LocaleFlag locale={locale} />
              </FlagBox>
            )}
            <FormField
              name={`${name}.${locale}`}
              label={nameInput(locale)}
              hideLabel
              autoFocus={autoFocus && index === 0}
            >
              {children}
            </FormField>
          </Row>
        ))}
      </Inputs>
    </FieldLayout>
  )
}

/** Beside the first line of the input, whatever stands below that. */
const FlagBox = styled.span`
  flex: none;
  display: flex;
  align-items: center;
  height: ${controlHeight.desk}px;
`

const Row = styled.div`
  display: flex;
  gap: ${space(2)};
  min-width: 0;

  > :last-child {
    flex: 1 1 auto;
  }
`
