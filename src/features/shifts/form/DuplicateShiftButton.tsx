/*
 * Shows a button that hands a row's date and repeatable fields to its parent, which does the
 * adding.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { ApiDate } from '@/domain/records/values'
import { Button } from '@/ui/buttons/Button'
import { type RepeatableShiftFields, useRepeatableShiftFields } from './useRepeatableShiftFields'

interface DuplicateShiftButtonProps {
  /** Where the row stands in the form. */
  name: string
  date: ApiDate
  onDuplicate: (date: ApiDate, fields: RepeatableShiftFields) => void
}

/** Copies a row on its own date. */
export function DuplicateShiftButton({ name, date, onDuplicate }: DuplicateShiftButtonProps) {
  const t = useBundleTranslator('components.create-shifts.details')
  // Read while rendering, since a hook can't run in the click handler; a click passes the fields
  // as of the last render.
  const fields = useRepeatableShiftFields(name)
  return (
    <Button
      size="small"
      variant="muted"
      transparent
      icon="copy"
      label={t('duplicate')}
      onClick={() => onDuplicate(date, fields)}
    />
  )
}
