/*
 * Shows a value as yes or no by its truthiness: 0, an empty string, null and undefined all read as
 * no.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { IconLabel } from './IconLabel'

export function YesNoLabel({ value }: { value: unknown }) {
  const { word } = useI18n()
  return value ? (
    <IconLabel icon="check-circle" color="success" label={word('yes')} />
  ) : (
    <IconLabel icon="times-circle" color="danger" label={word('no')} />
  )
}
