/** How much larger than usual someone has set the letters: for sizes that have to be known in pixels. */
export const readLetterScale = (): number =>
  (Number.parseFloat(getComputedStyle(document.documentElement).fontSize) || 16) / 16
