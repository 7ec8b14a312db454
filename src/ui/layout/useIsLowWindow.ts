import { useWindowSize } from './breakpoints'
import { readLetterScale } from './letterScale'

/**
 * Whether the window is lower than so many pixels, counted for letters of the usual size: what else stays in sight
 * beside a page would then leave it no room.
 */
export const useIsLowWindow = (height = 400): boolean => useWindowSize().height < height * readLetterScale()
