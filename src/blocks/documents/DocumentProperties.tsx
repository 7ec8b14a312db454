import { useAuthContext } from '@/core/auth/context'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { PropertyGroups } from '@/domain/attributes/PropertyGroups'
import { useAttributePropertyList } from '@/domain/attributes/useAttributePropertyList'
import { documentTitle } from '@/domain/documents/rules'
import type { Document } from '@/domain/records/documents'

/** What there is to know of a document, for those who can't change it. */
export function DocumentProperties({ document }: { document: Document }) {
  const i18n = useI18n()
  const { locale } = useLocale()
  const userType = useAuthContext()?.user?.type
  const properties = useAttributePropertyList({
    model: document,
    attributes: document.type?.model_attributes ?? [],
    // whoever opens it has it themselves
    hideAttributesOnlyWithRelationship: false,
    properties: [{ key: 'title', value: documentTitle(document, i18n, { locale, userType }) }],
  })
  return <PropertyGroups properties={properties} />
}
