// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import { ProfileCard } from './ProfileCard'
import { PropertyGrid } from './PropertyGrid'
import { PropertyList } from './PropertyList'

test('loose properties come first, then the groups that have any', () => {
  // The loose `email` stands after the groups here but must be read first. Group `b` holds nothing
  // but `false`, so its title has to disappear with it.
  const properties = [
    { key: 'a', label: 'Adres', properties: [{ key: 'city', value: 'Utrecht' }, null] },
    { key: 'b', label: 'Leeg', properties: [false as const] },
    { key: 'email', value: 'Geen', icon: 'envelope' as const },
    null,
  ]
  const { container } = renderForUser(<PropertyGrid properties={properties} />)
  // "E-mailadres" and "Plaats" are the Dutch attribute names for `email` and `city`, which have no
  // label of their own.
  expect(readText(container)).toBe('<envelope>E-mailadresGeenAdresPlaatsUtrecht')
})

test('a property without a label or a known name shows its key', () => {
  const { container } = renderForUser(<PropertyList properties={[{ key: 'unheard_of', value: 'x' }]} />)
  expect(container.textContent).toBe('[unheard_of]x')
})

test('a loading card shows its message, or else a bar', () => {
  renderForUser(<ProfileCard title="Uren" isLoading />)
  expect(screen.queryByRole('progressbar')).not.toBeNull()
  // `renderForUser` unmounts the earlier card first, so the bar of that one can't be found by the
  // queries below.
  renderForUser(<ProfileCard title="Uren" isLoading loadingMessage="Even rekenen" />)
  expect(screen.queryByRole('progressbar')).toBeNull()
  expect(screen.getByRole('status').textContent).toBe('Even rekenen')
})
