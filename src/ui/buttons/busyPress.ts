import type { SyntheticEvent } from 'react'

export function ignorePress(event: SyntheticEvent | KeyboardEvent): void {
  event.preventDefault()
  event.stopPropagation()
}

/**
 * The attributes of a button that takes no press while it is busy. A disabled one would lose the focus, which
 * a dialog that follows couldn't give back, and leave its tooltip open.
 */
export const withoutBusyPress = <Handler>(
  isBusy: boolean,
  { disabled, onClick }: { disabled: boolean | undefined; onClick: Handler },
) => (isBusy ? { 'aria-disabled': true, 'aria-busy': true, onClick: ignorePress } : { disabled, onClick })
