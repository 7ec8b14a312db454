import { useStore } from 'jotai'
import { useLayoutEffect, useRef, useState } from 'react'
import { useEarlierEdits } from '@/core/actions/useEarlierEdits'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { useIsLeft } from '@/core/router/context'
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
  const isLeft = useIsLeft()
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
    const onFailure: typeof options.onFailure = (error) => {
      // the form shows its failures itself, as long as it is there
      if (!isShown.current || isLeft) void feedback?.showError(error)
    }
    const confirmRepeat: typeof options.confirmRepeat =
      feedback?.showConfirmDialog &&
      ((message) => feedback.showConfirmDialog({ message, buttons: ['Yes', 'No'] }))
    latest.current = {
      confirmRepeat,
      findEarlierEdits: options.staysInApp ? undefined : findEarlierEdits,
      noticeChangedText: t('notice-changed'),
      onFailure,
      ...options,
    }
    form.follow(options.initialData)
  })
  return form
}
