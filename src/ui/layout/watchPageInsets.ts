import type { Insets } from '@/core/layout/layoutState'

const inset = (side: keyof Insets) => `env(safe-area-inset-${side}, 0px)`

/** Tells what the phone's own bars cover of the page, whenever that changes; gives the function that ends it. */
export function watchPageInsets(listener: (insets: Insets) => void): () => void {
  const probe = document.createElement('div')
  Object.assign(probe.style, {
    position: 'fixed',
    visibility: 'hidden',
    boxSizing: 'content-box',
    // a phone that is turned half round swaps its sides: without this, the size would stay the same
    width: inset('left'),
    padding: `${inset('top')} ${inset('right')} ${inset('bottom')} ${inset('left')}`,
  })
  document.body.append(probe)

  const observer = new ResizeObserver(() => {
    const { paddingTop, paddingRight, paddingBottom, paddingLeft } = getComputedStyle(probe)
    const [top = 0, right = 0, bottom = 0, left = 0] = [
      paddingTop,
      paddingRight,
      paddingBottom,
      paddingLeft,
    ].map(Number.parseFloat)
    listener({ top, right, bottom, left })
  })
  observer.observe(probe, { box: 'border-box' })
  return () => {
    observer.disconnect()
    probe.remove()
  }
}
