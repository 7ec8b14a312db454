/** Milliseconds before another try; each failure doubles them. */
const firstPause = 1000
const longestPause = 30_000

/**
 * Loads bundles that a screen can't do without, again while that fails: on the way a request may get lost.
 * Gives the function that stops it.
 */
export function keepLoading(load: () => Promise<void>, onLoaded: () => void): () => void {
  let isWanted = true
  let timer: ReturnType<typeof setTimeout> | undefined
  async function tryLoading(pause: number) {
    try {
      await load()
      if (isWanted) onLoaded()
    } catch (error) {
      console.error('Failed to load bundles', error)
      if (isWanted) timer = setTimeout(tryLoading, pause, Math.min(pause * 2, longestPause))
    }
  }
  void tryLoading(firstPause)
  return () => {
    isWanted = false
    clearTimeout(timer)
  }
}
