/** The moment that screens compare dates with. */
export const now = (): Date => new Date()
