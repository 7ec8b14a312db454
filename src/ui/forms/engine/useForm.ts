import { useStore } from 'jotai'
import { useLayoutEffect, useRef, useState } from 'react'
import { createForm } from './createForm'
import type { FormApi, FormOptions, FormValues } from './form'

/**
 * Makes a form that lives as long as the component. Its handler, schema and settings may change, and it
 * follows its initial data.
 */
export function useForm<Data extends object = FormValues>(options: FormOptions<Data>): FormApi<Data> {
  const store = useStore()
  const latest = useRef(options)
  const [form] = useState(() => createForm<Data>(store, options.initialData, () => latest.current))
  useLayoutEffect(() => {
    latest.current = options
    form.follow(options.initialData)
  })
  return form
}
