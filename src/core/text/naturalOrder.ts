/** Compares names as people order them: "Hal 2" before "Hal 10", capital or not. */
export const compareNaturally = new Intl.Collator('nl', { numeric: true }).compare
