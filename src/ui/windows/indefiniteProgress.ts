/** Milliseconds between two steps. */
export const progressStep = 150

/** Where a bar without a known end starts. */
export const firstProgress = 0.12

/** Fills at a random pace and begins again when it is full; `random` is from 0 to 1. */
export function growProgress(progress: number, expectedSeconds: number, random: number): number {
  if (progress === 1) return 0.01
  return Math.min(1, progress + (random * progressStep) / (expectedSeconds * 1000))
}
