import { type ComponentProps, type MouseEvent, useSyncExternalStore } from 'react'
import { useHistory } from '@/core/router/context'
import { type NavigationTarget, type RouterLocation, toHref, toLocation } from '@/core/router/location'
import { uniqueId } from '@/core/util/uniqueId'
import { isPlainClick } from '../keyboard/address'

export interface RouterLinkProps extends Omit<ComponentProps<'a'>, 'href'> {
  to: NavigationTarget | ((current: RouterLocation) => NavigationTarget)
  /** In a new tab of the staff's workspace. */
  openInNewTab?: boolean
}

/** A path that means the same on every page: lists with hundreds of links needn't resolve each. */
const isWholePath = (to: RouterLinkProps['to']): to is string => typeof to === 'string' && /^\/[\w-]/.test(to)

/** A link to a route of the app. */
export function RouterLink({ to, openInNewTab, onClick, target, ...props }: RouterLinkProps) {
  const history = useHistory()
  const findTarget = () => {
    const current = history.location
    return toLocation(typeof to === 'function' ? to(current) : to, current)
  }
  const href = useSyncExternalStore(history.listen, () => (isWholePath(to) ? to : toHref(findTarget())))

  function handleClick(event: MouseEvent<HTMLAnchorElement>) {
    onClick?.(event)
    if (event.defaultPrevented || !isPlainClick(event) || (target && target !== '_self')) return
    event.preventDefault()
    const location = findTarget()
    history.push(openInNewTab ? { ...location, state: { ...location.state, tabId: uniqueId() } } : location)
  }

  return <a {...props} href={href} target={target} onClick={handleClick} />
}
