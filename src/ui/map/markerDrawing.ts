/** A pin whose point stands on the place; it takes the text colour. */
export const markerDrawing = `
  <svg viewBox="0 0 28 38" width="28" height="38" aria-hidden="true">
    <path fill="currentColor" stroke="#fff" stroke-width="1.5"
      d="M14 1C6.8 1 1 6.7 1 13.8 1 23 14 37 14 37s13-14 13-23.2C27 6.7 21.2 1 14 1z" />
    <circle cx="14" cy="14" r="5" fill="#fff" />
  </svg>`
