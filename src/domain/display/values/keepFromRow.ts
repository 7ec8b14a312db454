import type { SyntheticEvent } from 'react'

/** For a link in a row or card that can be pressed as a whole: the press is the link's alone. */
export const keepFromRow = (event: SyntheticEvent): void => event.stopPropagation()
