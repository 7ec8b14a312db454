import { useStore } from 'jotai'
import { useI18n } from '@/core/i18n/useI18n'
import { useOnOpen } from '@/core/util/useOnOpen'
import type { FieldErrors, FormApi } from '@/ui/forms/engine/form'
import { useFollowFormData } from '@/ui/forms/useFollowFormData'

/**
 * Asks again for what a draft doesn't keep, until it is filled in: it may be optional, and nobody would miss it
 * before the agency does. Gives the function that reads what is still asked for, wherever its rows are now.
 */
export function useLeftOutNotices(form: FormApi, leftOut: readonly string[]): () => FieldErrors {
  const { t } = useI18n('signup.layout')
  const store = useStore()
  const readNotices = () => {
    const errors = Object.entries(store.get(form.atoms.validationErrorsSelector))
    return Object.fromEntries(errors.filter(([, [error]]) => error?.isNotice))
  }
  useOnOpen(() => {
    for (const path of leftOut) {
      const field = form.getFieldAtom(path)
      store.set(field, { ...store.get(field), errors: [{ message: t('left-out'), isNotice: true }] })
    }
  })
  useFollowFormData(form, () => {
    for (const path of Object.keys(readNotices())) {
      const field = form.getFieldAtom(path)
      const { value } = store.get(field)
      if ((value ?? '') !== '') store.set(field, { value })
    }
  })
  return readNotices
}
