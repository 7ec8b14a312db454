/** A soft light on the agency's colours, which may call for light or for dark text. */
export const softGradient =
  'linear-gradient(15deg, color-mix(in srgb, currentColor 15%, transparent), color-mix(in srgb, currentColor 30%, transparent))'
