/** Lets these style properties glide to their new value when the board's measures change. */
export const planningTransition = (...properties: string[]): string =>
  `transition: ${properties.map((property) => `${property} 350ms cubic-bezier(0.65, 0, 0.35, 1)`).join(', ')};`
