import { delay } from 'es-toolkit'
import { useStore } from 'jotai'
import { useRef } from 'react'
import { apiPost } from '@/core/api/request'
import { useSync, useSyncContext } from '@/core/store/context'
import { useIsShown } from '@/core/util/useIsShown'
import type { FormApi, FormOptions, FormValues } from '@/ui/forms/engine/form'
import { useForm } from '@/ui/forms/engine/useForm'
import { useFollowFormData } from '@/ui/forms/useFollowFormData'
import { useSignupFlowContext } from './signupFlowContext'
import { useLeftOutNotices } from './useLeftOutNotices'
import { useSignupDraft } from './useSignupDraft'

interface StepFormOptions<Data extends object> extends Pick<FormOptions<Data>, 'initialData'> {
  /** After "/signup/". */
  request: string
  validate: NonNullable<FormOptions<Data>['customValidateCallback']>
  /** Turns the form's data into the request's body; by default the data is the body. */
  prepareData?: (data: Data) => unknown
  /** Leads the problems that the platform found in the body to the fields of the form. */
  placeErrors?: (error: unknown, data: Data) => unknown
}

/**
 * The form of one step. What is typed in it is kept on the device until it has been sent; the next step shows
 * once the store has brought the user's new state.
 */
export function useStepForm<Data extends object = FormValues>(options: StepFormOptions<Data>): FormApi<Data> {
  const { request, initialData, validate, prepareData = (data) => data, placeErrors } = options
  const { readFlow } = useSignupFlowContext()
  const sync = useSync()
  const isOutdatedAtom = useSyncContext()?.isOutdatedAtom
  const store = useStore()
  const isShown = useIsShown()
  const draft = useSignupDraft<Data>(request)
  const isSent = useRef(false)
  const form: FormApi<Data> = useForm<Data>({
    initialData: draft.restored ?? initialData,
    customValidateCallback(data) {
      const result = validate(data)
      return result.success ? result : { ...result, errors: { ...readNotices(), ...result.errors } }
    },
    async onSubmit(data) {
      try {
        await apiPost(`/signup/${request}`, {
          data: prepareData(data),
          deserialize: false,
          isToldBySender: true,
        })
      } catch (error) {
        // it may have been saved all the same: the store then leads to the next step
        void sync()
        throw placeErrors ? placeErrors(error, data) : error
      } finally {
        // the agency may ask for something else than when this step was opened, here or in the next one
        void readFlow?.()
      }
      isSent.current = true
      draft.forget()
      await sync()
      // a sync that failed is tried again by itself: an open form would look as if nothing was saved
      while (isShown.current && isOutdatedAtom && store.get(isOutdatedAtom)) await delay(500)
    },
  })
  const readNotices = useLeftOutNotices(form, draft.leftOut)
  useFollowFormData(form, (data) => {
    if (!isSent.current) draft.save(data, Object.keys(readNotices()))
  })
  return form
}
