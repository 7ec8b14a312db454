/*
 * Creates one form for the life of the component and feeds it the options of the latest render.
 * The form gets a getter on a ref instead of the options themselves, so handlers can change
 * without a new form. After each render a layout effect refills that ref with defaults built from
 * feedback, translations and history, then passes on the initial data.
 */
import { useStore } from 'jotai'
import { useLayoutEffect, useRef, useState } from 'react'
import { UnsentWrite } from '@/core/actions/unsentWrite'
import { useEarlierEdits } from '@/core/actions/useEarlierEdits'
import { holdPageFor, isWindowClosing } from '@/core/actions/waitingForms'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { useHistory, useIsLeft } from '@/core/router/context'
import { useIsShown } from '@/core/util/useIsShown'
import { useIsHidden } from '../../overlays/Hideable'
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
  const isHidden = useIsHidden()
  const history = useHistory()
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
  // No dependency list, since any render may bring new options or a new `isLeft` or `isHidden`.
  useLayoutEffect(() => {
    // the form shows itself what is wrong, as long as it is there
    const isGone = () => !isShown.current || isLeft || isWindowClosing(history)
    const onFailure: typeof options.onFailure = (error) => {
      if (isGone()) void feedback?.showError(error)
    }
    const confirmRepeat: typeof options.confirmRepeat =
      feedback?.showConfirmDialog &&
      ((message) => feedback.showConfirmDialog({ message, buttons: ['Yes', 'No'] }))
    // `options` is spread last, so a key the caller gives replaces the default here, even when its
    // value is undefined.
    latest.current = {
      confirmRepeat,
      findEarlierEdits: options.staysInApp ? undefined : findEarlierEdits,
      noticeChangedText: t('notice-changed'),
      holdPage(wait) {
        void holdPageFor(history, wait)
        return history.location.pathname
      },
      onFailure,
      // Unlike `onFailure`, this also speaks up while the form is hidden but not gone.
      onLateRefusal() {
        if (isGone() || isHidden) void feedback?.showError(new UnsentWrite(t('refused')))
      },
      ...options,
    }
    // Comes after the ref is filled, so the getter already gives this render's options.
    form.follow(options.initialData)
  })
  return form
}
