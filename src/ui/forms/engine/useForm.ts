import { useStore } from 'jotai'
import { useLayoutEffect, useRef, useState } from 'react'
import { useEarlierEdits } from '@/core/actions/useEarlierEdits'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { useIsShown } from '@/core/util/useIsShown'
import { createForm } from './createForm'
import type { FormApi, FormOptions, FormValues } from './form'

/**
 * Makes a form that lives as long as the component. Its handler, schema and settings may change, and it
 * follows its initial data.
 */
export function useForm<Data extends object = FormValues>(options: FormOptions<Data>): FormApi<Data> {
  const store = useStore()
  const latest = useRef(options)
  const isShown = useIsShown()
  const feedback = useFeedback()
  const { t } = useI18n('components.form.feedback')
  const findEarlierEdits = useEarlierEdits()
  const [form] = useState(() =>
    createForm<Data>(
      store,
      options.initialData,
      () => latest.current,
      () => isShown.current,
    ),
  )
  useLayoutEffect(() => {
    const onSubmit: typeof options.onSubmit = async (...submission) => {
      try {
        return await options.onSubmit(...submission)
      } catch (error) {
        // the form shows its failures itself, as long as it is there
        if (!isShown.current) void feedback?.showError(error)
        throw error
      }
    }
    const confirmRepeat: typeof options.confirmRepeat =
      feedback?.showConfirmDialog &&
      ((message) => feedback.showConfirmDialog({ message, buttons: ['Yes', 'No'] }))
    latest.current = {
      confirmRepeat,
      findEarlierEdits: options.staysInApp ? undefined : findEarlierEdits,
      noticeChangedText: t('notice-changed'),
      ...options,
      onSubmit,
    }
    form.follow(options.initialData)
  })
  return form
}
