import { useMemo } from 'react'
import { uniqueId } from '@/core/util/uniqueId'
import { hasSameMembers, useSteadyValue } from '@/core/util/useSteadyValue'
import { type PageAction, usePageAction } from './headerActions'

/** Shows its props as an action in the header of the page; one that changes moves to the end. */
export function PageActionRegistration(props: Omit<PageAction, 'key'>) {
  const action = useSteadyValue(props, hasSameMembers)
  usePageAction(useMemo(() => ({ ...action, key: uniqueId() }), [action]))
  return null
}
