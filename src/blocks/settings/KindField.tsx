import type { ReactNode } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { FormField, type FormFieldProps } from '@/ui/forms/FormField'

interface KindFieldProps extends Omit<FormFieldProps, 'info' | 'infoIcon' | 'children'> {
  /** Nothing until that is known: it can't be changed before. */
  isInUse: boolean | undefined
  children: (lock: { readOnly: boolean }) => ReactNode
}

/** What kind of thing a setting is: records that have it were made with that in mind, so it stays while there are any. */
export function KindField({ isInUse, children, ...field }: KindFieldProps) {
  const { t } = useI18n('settings.kind')
  return (
    <FormField {...field} info={isInUse && t('in-use')} infoIcon={isInUse ? 'lock' : undefined}>
      {children({ readOnly: isInUse !== false })}
    </FormField>
  )
}
