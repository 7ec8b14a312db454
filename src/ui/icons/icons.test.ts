/*
 * Checks the icon catalogue against the drawings, partly by reading the app's own source text. The
 * glob is used for its paths only: iconsInSource pulls quoted names out of those files, and
 * hasDrawing sends a name through chooseIcon before looking it up in the chosen set. The other
 * tests pin the catalogue's size and order and the set that chooseIcon picks.
 */
import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { allDrawings } from './allDrawings'
import { chooseIcon } from './iconChoice'
import { Icon } from './iconEnum'
import { iconNames } from './iconNames'
import { modelIcons } from './modelIcons'

const sourceFiles = Object.keys(import.meta.glob(['/src/**/*.{ts,tsx}', '!/src/**/*.test.*']))

/** The texts given as an icon: `icon: 'key'`, `rightIcon="key"`, `icon={done ? 'check' : 'key'}`. */
function* iconsInSource() {
  for (const file of sourceFiles) {
    const source = readFileSync(`.${file}`, 'utf8')
    // The lookbehind leaves the "=" out of the value, so a directly quoted name passes the next
    // pattern's own check. From {kind === 'new' ? 'plus' : 'key'} come plus and key, while new is
    // skipped.
    const values = /(?<=\b(?:icon|\w+Icon)(?:=|\??: ))(?:"[^"]*"|\{[^}\n]*\}|[^\n,;]*)/g
    for (const [value] of source.matchAll(values)) {
      // what follows "=" or "(" is compared or passed on
      for (const [, name] of value.matchAll(/(?<![=(] ?)['"]([a-z][a-z0-9-]+)['"]/g))
        yield { file, name: name! }
    }
  }
}

const images = ['dovrania', 'easyflex']

function hasDrawing(icon: string) {
  const { set, name } = chooseIcon(icon)
  return images.includes(icon) || allDrawings[set].has(name)
}

test('every icon that the code names has a drawing of its own', () => {
  const named = [...iconsInSource()]
  // Without this floor, a pattern that stopped matching would give an empty list and the next
  // check would pass on nothing.
  expect(named.length).toBeGreaterThan(100)
  expect(named.filter(({ name }) => !hasDrawing(name))).toEqual([])
  expect(Object.values(modelIcons).filter(({ icon }) => !hasDrawing(icon))).toEqual([])
})

test('the catalogue holds the names that stored records may have, all with a drawing', () => {
  expect(iconNames.filter((name) => !hasDrawing(name))).toEqual([])
  expect(new Set(iconNames).size).toBe(1859)
  expect(iconNames.slice(0, 5)).toEqual(['abacus', 'acorn', 'ad', 'address-book', 'address-card'])
  expect(iconNames.slice(-8)).toEqual([
    ...['x-ray', 'yen-sign', 'yin-yang'],
    ...['google', 'facebook-square', 'linkedin-in', 'google-play', 'app-store'],
  ])
  const alphabetical = iconNames.slice(0, -5)
  expect(alphabetical).toEqual([...alphabetical].sort())
  expect(Icon.enum['calendar-alt']).toEqual({ icon: 'calendar-alt', title: 'calendar-alt' })
})

// A brand name wins over the regular flag, an -outline ending leads to the regular set without it,
// and paw-claws stays solid though it ends in the letters of aws.
test.each([
  ['mobile-alt', false, 'solid', 'mobile-alt'],
  ['calendar', true, 'regular', 'calendar'],
  ['square-outline', false, 'regular', 'square'],
  ['facebook-square', true, 'brand', 'facebook-square'],
  ['google', true, 'brand', 'google'],
  ['google-play', true, 'brand', 'google-play'],
  ['app-store-ios', false, 'brand', 'app-store-ios'],
  ['aws', false, 'brand', 'aws'],
  ['paw-claws', false, 'solid', 'paw-claws'],
])('%s (regular: %s) is drawn from the %s set', (icon, regular, set, name) => {
  expect(chooseIcon(icon, regular)).toEqual({ set, name })
})
