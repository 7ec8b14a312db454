import { useStore } from 'jotai'
import { useLayoutEffect, useRef, useState } from 'react'
import { findEarlierEdits } from '@/core/actions/runningEdits'
import { useFeedback } from '@/core/feedback/context'
import { useHistory } from '@/core/router/context'
import { usePageRoute } from '@/core/routes/pageRoute'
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
  const page = usePageRoute()
  const history = useHistory()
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
      findEarlierEdits: page ? () => findEarlierEdits(page.match.url, page.refetch) : undefined,
      readPath: () => history.location.pathname,
      ...options,
      onSubmit,
    }
    form.follow(options.initialData)
  })
  return form
}
