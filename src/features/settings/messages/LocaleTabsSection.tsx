/*
 * Repeats one set of fields for each tenant language, by rendering the same children in a tab per
 * locale. The inner section adds the locale to the field names, which is what keeps the languages
 * apart: in the tab of locale 'nl' a field named subject_templates gets the suffix '.nl'.
 */
import type { ReactNode } from 'react'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { useTenantLocales } from '@/core/tenant/useTenantLocales'
import { Locale } from '@/domain/enums/locale'
import { FormSection, type FormSectionProps } from '@/ui/forms/FormSection'
import { LocaleFlag } from '@/ui/primitives/LocaleFlag'
import { Tab } from '@/ui/tabs/Tab'
import { Tabs } from '@/ui/tabs/Tabs'

/**
 * Everything except the children is passed on to the outer section, so title and icon are set
 * there and not per tab.
 */
interface LocaleTabsSectionProps extends FormSectionProps {
  /** The fields for one language. */
  children: ReactNode
}

/** A section with the same fields in a tab for every language of the tenant. */
export function LocaleTabsSection({ children, ...section }: LocaleTabsSectionProps) {
  const getLabel = useEnumLabel(Locale)
  return (
    <FormSection {...section}>
      <Tabs inline>
        {useTenantLocales().map((locale) => (
          <Tab key={locale} id={locale} title={getLabel(locale)} icon={<LocaleFlag locale={locale} />}>
            <FormSection sub transparent nameSuffix={`.${locale}`}>
              {children}
            </FormSection>
          </Tab>
        ))}
      </Tabs>
    </FormSection>
  )
}
