/*
 * Turns a document into short labelled facts with an icon and a colour. The end date is told to
 * everyone; a detailed reader also gets the tenant's own fields and the state of verification.
 * Facts that do not apply come through as empty values, which are dropped at the end, so the order
 * in the final list is the order shown.
 */
import { formatDate } from '@/core/dates/format'
import { getAttributeTypeIcon } from '@/core/enums/attributes'
import type { I18nApi } from '@/core/i18n/useI18n'
import { labelled } from '@/core/text/labelled'
import { compact } from '@/core/util/lists'
import { flattenAttributes } from '@/domain/attributes/definitions'
import { writeAttributeValue } from '@/domain/attributes/writeAttributeValue'
import {
  type DocumentReader,
  isDocumentExpired,
  isDocumentFieldShown,
  requiresStaffVerification,
} from '@/domain/documents/rules'
import type { Document } from '@/domain/records/documents'
import { toIconName } from '@/ui/icons/toIconName'
import type { MetaItem } from '@/ui/lists/MetaList'

/**
 * Marks a tenant's own fields among the properties of a document, and is cut off again where a
 * field has no label.
 */
const prefix = 'custom_'

interface DetailReader extends DocumentReader {
  /** Also reads the document's own fields and its verification. */
  detailed?: boolean
}

/** What the tenant wants to know of the document, beside what titles it; as far as the reader may know it. */
function describeCustomFields(
  document: Document,
  i18n: Pick<I18nApi, 'tt' | 'word'>,
  reader: DocumentReader,
): MetaItem[] {
  // Attributes may sit in groups, so they are flattened before a field is looked up by name.
  const attributes = flattenAttributes(document.type?.model_attributes)
  const titleAttribute = document.type?.settings.titleAttribute
  // Goes through the document rather than its type, so a value whose attribute no longer exists is
  // met too. The facts follow the order of the document's properties.
  return Object.entries(document).flatMap(([name, value]: [string, unknown]) => {
    // fields for the exchange with another system
    const isHidden = /tigris/i.test(name) || name === titleAttribute
    if (!name.startsWith(prefix) || isHidden) return []
    const attribute = attributes.find((each) => each.name === name)
    // The attribute is undefined when the type no longer has it, and the rule has to decide on
    // that case as well.
    if (!isDocumentFieldShown(attribute, reader)) return []
    const text = writeAttributeValue(attribute, value, i18n, reader.locale)
    // Without this, an empty value would leave a label with nothing behind it.
    if (!text) return []
    // Falls back on the bare name, also when the translation is an empty text: custom_extra
    // without an attribute reads as extra.
    const label = i18n.tt(attribute?.label) || name.slice(prefix.length)
    const icon = attribute ? getAttributeTypeIcon(attribute.type) : undefined
    return { key: name, icon: toIconName(icon ?? 'database'), color: 'muted', label: labelled(label, text) }
  })
}

function describeVerification(document: Document, { t }: Pick<I18nApi, 't'>): MetaItem | undefined {
  // Comes first, so a verified document says so even if its type does not ask for verification.
  if (document.verified_at) {
    return { key: 'verified', icon: 'user-check', color: 'success', label: t('document-verified') }
  }
  return requiresStaffVerification(document)
    ? { key: 'needs-verification', icon: 'user-check', color: 'danger', label: t('requires-verification') }
    : undefined
}

/** The small facts of a document. */
export function describeDocument(document: Document, i18n: I18nApi, reader: DetailReader): MetaItem[] {
  const { locale, detailed } = reader
  const { valid_until } = document
  return compact<MetaItem>([
    valid_until && {
      key: 'valid_until',
      icon: 'calendar',
      color: isDocumentExpired(document) ? 'danger' : 'success',
      label: `${i18n.attr('valid_until')} ${formatDate(valid_until, locale)}`,
    },
    ...(detailed
      ? [...describeCustomFields(document, i18n, reader), describeVerification(document, i18n)]
      : []),
  ])
}
