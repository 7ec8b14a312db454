import { useAtomValue } from 'jotai'
import { useI18n } from '@/core/i18n/useI18n'
import { ActionButton } from '../../actions/ActionButton'
import type { Action } from '../../actions/action'
import { Button } from '../../buttons/Button'
import { useSigning } from './context'

/** Leads the signer from field to field, and signs once all are filled in. */
export function SigningNextOrSubmitButton({ onSubmit }: { onSubmit: Action['onAction'] }) {
  const { t } = useI18n('signing.actions')
  const { selectors, goToField } = useSigning()
  const nextField = useAtomValue(selectors.nextField)
  if (nextField) return <Button label={t('next')} onClick={() => goToField(nextField)} />
  return (
    <ActionButton action={{ key: 'submit', icon: 'signature', label: t('submit'), onAction: onSubmit }} />
  )
}
