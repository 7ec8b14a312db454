import { useMemo } from 'react'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { getAtPath } from '@/ui/forms/engine/paths'
import { useRegisteredFields } from '@/ui/forms/engine/useField'

/**
 * Keeps all that the items of a list came with in the form's data, also what has no input at the moment. It
 * stands before the inputs: theirs is the last word.
 */
export function StoredItemFields({ list }: { list: string }) {
  const form = useEnclosingForm('StoredItemFields')
  const paths = useMemo(() => {
    const items = getAtPath(form.initialData, list)
    if (!Array.isArray(items)) return []
    return items.flatMap((item: object, position) =>
      Object.keys(item).map((field) => `${list}.${position}.${field}`),
    )
  }, [form.initialData, list])
  useRegisteredFields(form, paths)
  return null
}
