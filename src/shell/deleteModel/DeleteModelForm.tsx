import styled from '@emotion/styled'
import { snakeCase } from 'es-toolkit'
import type { ReactNode } from 'react'
import { useWrite } from '@/core/actions/useWrite'
import { apiDelete, apiPost } from '@/core/api/request'
import { useI18n } from '@/core/i18n/useI18n'
import type { PlatformRecord } from '@/core/store/record'
import { Button } from '@/ui/buttons/Button'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { space } from '@/ui/theme/styles'
import { useDataContextOptional } from '../dataviews/dataContext'

/** "client_contacts" for a `ClientContact`. */
const resourceNameOfModel = (modelName: string | undefined): string | undefined =>
  modelName && `${snakeCase(modelName)}s`

export interface DeleteModelFormProps {
  model: Pick<PlatformRecord, 'id' | '$model'>
  /** Called when the user thinks better of it. */
  onNo?: () => void
  /** The server action that deletes the record, in place of its resource. */
  action?: string
  /** By default follows from the record's model. */
  resource?: string
  /** A path that it returns is gone to. */
  onDeleted?: () => unknown
  /** What tells the record from others beside it: the list may have moved under the finger. */
  children?: ReactNode
}

/** Asks once more, and deletes a record. */
export function DeleteModelForm({
  model,
  onNo,
  action,
  resource,
  onDeleted,
  children,
}: DeleteModelFormProps) {
  const { t } = useI18n('components.models.delete-model-form')
  const handleDelete = useWrite(
    () => {
      const options = { isToldBySender: true, expires: true }
      return action
        ? apiPost(`/actions/${action}`, { ...options, data: { id: model.id }, deserialize: false })
        : apiDelete(`/resources/${resource ?? resourceNameOfModel(model.$model)}/${model.id}`, options)
    },
    {
      refetch: useDataContextOptional()?.refetch,
      toastMessage: t('deleted'),
      redirectTo: null,
      onSuccess: onDeleted,
    },
  )
  const form = useForm({ onSubmit: handleDelete })
  return (
    <Form form={form} hideDebugSection>
      <Question>
        <IconGlyph icon="trash-alt" size="3x" color="muted" />
        {t('are-you-sure')}
      </Question>
      {children}
      <FormActions submit={{ icon: 'trash', variant: 'danger', label: t('submit') }}>
        {onNo && <Button plain label={t('no')} onClick={onNo} />}
      </FormActions>
    </Form>
  )
}

const Question = styled.div`
  display: flex;
  flex-direction: column;
  align-items: center;
  gap: ${space(3)};
  padding: ${space(3)};
  text-align: center;
`
