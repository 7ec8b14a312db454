import { readFileSync } from 'node:fs'
import type { Page } from 'playwright-core'

interface FaultOptions {
  phone?: boolean
  onlyColors?: boolean
}

/** What keeps people out of a page: all of it, or only what depends on the colours. */
export async function findFaults(page: Page, options: FaultOptions = {}) {
  await page.evaluate(readFileSync('node_modules/axe-core/axe.min.js', 'utf8'))
  return page.evaluate(async ({ phone = false, onlyColors = false }) => {
    const axe = (window as unknown as { axe: typeof import('axe-core') }).axe
    const { violations } = await axe.run(document, {
      resultTypes: ['violations'],
      ...(onlyColors && { runOnly: ['color-contrast', 'link-in-text-block'] }),
      rules: {
        // fingers scroll what no key reaches
        'scrollable-region-focusable': { enabled: !phone && !onlyColors },
        'target-size': { enabled: !onlyColors },
      },
    })
    return (
      violations
        .filter(({ impact }) => impact === 'serious' || impact === 'critical')
        .flatMap(({ id, nodes }) => nodes.map(({ html, failureSummary }) => ({ id, html, failureSummary })))
        // links are as high as their text
        .filter(({ id, html }) => id !== 'target-size' || !html.startsWith('<a'))
    )
  }, options)
}
