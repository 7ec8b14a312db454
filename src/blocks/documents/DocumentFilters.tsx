/*
 * Offers a select for the type of document and a toggle for expired ones. It keeps no choice
 * itself: both come in as props and go back through the callbacks, and it is up to the parent to
 * narrow the list. Options and counts are derived from `rows`.
 */
import styled from '@emotion/styled'
import { countBy, uniqBy } from 'es-toolkit'
import { useI18n } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'
import { DocumentCategory } from '@/domain/enums/documents'
import type { RecordId } from '@/domain/records/values'
import { toIconName } from '@/ui/icons/toIconName'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { sortByLabel } from '@/ui/select/option'
import { Select } from '@/ui/select/Select'
import { ToolbarRow } from '@/ui/table/ToolbarRow'
import type { DocumentRow } from './useDocumentColumns'

interface DocumentFiltersProps {
  rows: readonly DocumentRow[]
  typeId: RecordId | null
  onChangeType: (id: RecordId | null) => void
  showsExpired: boolean
  onShowExpired: (shows: boolean) => void
}

/** Narrows down the documents, where there is something to leave out. */
export function DocumentFilters({
  rows,
  typeId,
  onChangeType,
  showsExpired,
  onShowExpired,
}: DocumentFiltersProps) {
  const { t, tt } = useI18n('modules.documents.worker')
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  // Rows of types 1, 1 and 2 and one whose type can't be found give two options, as `compact`
  // drops the missing type.
  const types = compact(uniqBy(rows, ({ document_type_id }) => document_type_id).map(({ type }) => type))
  // Counts include expired rows, whatever `showsExpired` says.
  const counts = countBy(rows, ({ document_type_id }) => document_type_id)
  const expiredCount = rows.filter(({ isExpired }) => isExpired).length
  // A single type is no choice. On a touch or small screen the select appears only while a type is
  // chosen, so that it can still be cleared there.
  const hasTypeChoice = types.length > 1 && (!isTouchOrSmall || typeId !== null)
  // Returning null avoids an empty toolbar that would still take up its padding.
  if (!hasTypeChoice && !expiredCount) return null
  return (
    <ToolbarRow padding={[0, 3, 2]} gap={3}>
      {hasTypeChoice && (
        <TypeChoice>
          <Select
            nullable
            placeholder={t('select-document-type')}
            value={typeId}
            onChange={onChangeType}
            options={sortByLabel(
              types.map(({ id, title, category }) => ({
                value: id,
                label: tt(title),
                count: counts[id],
                icon: category ? toIconName(DocumentCategory.enum[category].icon) : 'question',
                color: category ? DocumentCategory.enum[category].color : undefined,
              })),
            )}
          />
        </TypeChoice>
      )}
      {expiredCount > 0 && (
        <Toggle
          label={t('show-expired-documents')}
          labelIcon="calendar-times"
          count={expiredCount}
          isChecked={showsExpired}
          onChange={onShowExpired}
        />
      )}
    </ToolbarRow>
  )
}

const TypeChoice = styled.div`
  width: 240px;
`
