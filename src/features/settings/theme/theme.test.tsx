// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test } from 'vitest'
import type { ThemeInput } from '@/core/theme/themeInput'
import { renderForUser } from '@/domain/display/testSurroundings'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { useFormData } from '@/ui/forms/useFormData'
import { PopoverGroupProvider } from '@/ui/overlays/PopoverGroup'
import { buildTheme, defaultTheme } from '@/ui/theme/theme'
import { ColorInput } from './ColorInput'
import { ThemeColorsEditor } from './ThemeColorsEditor'
import { buildPublicThemeFormData, buildThemeFormData } from './themeFormData'

/**
 * Holds only a few values, so that each test can tell which source a result came from: the stored
 * theme, this one or the defaults. No colour group contains info, which makes it the example of a
 * colour that the forms don't show.
 */
const running: ThemeInput = {
  colors: { primary: '#111111', info: '#555555' },
  radii: { large: 2 },
  space: [0, 1],
}

// Three layers are told apart here: secondary is stored, primary comes from the running theme, and
// success is in neither and so comes from the default theme.
test('the theme starts from the stored colours, those of the app, and the default ones', () => {
  const stored = { theme: { colors: { secondary: '#222222', link: '#333333' }, fonts: { body: 'Lora' } } }
  const { theme } = buildThemeFormData(stored, running)
  // The dark palette is given by neither source, so its primary must be the default dark one and
  // not the light #111111. Fonts have no field in the form, but must be in its data, or saving
  // would drop them.
  expect(theme).toMatchObject({
    colors: {
      ...{ primary: '#111111', secondary: '#222222', success: defaultTheme.colors.success },
      // not edited, but not lost either
      ...{ link: '#333333', info: '#555555' },
    },
    colorsDarkMode: { primary: defaultTheme.colorsDarkMode.primary },
    fonts: { body: 'Lora' },
  })
})

// Each row gives what is stored, then the primary colour and the small radius expected from it.
// The first row stores nothing, so the primary is the running one. The last stores only a radius,
// which must change neither the colour nor the large radius of 2.
test.each<[stored: Parameters<typeof buildPublicThemeFormData>[0], primary: string, small: number]>([
  [{}, '#111111', 0.2],
  [{ theme: { colors: { primary: '#444444' } } }, '#444444', 0.2],
  [{ theme: { radii: { small: 1 } } }, '#111111', 1],
])('the public theme stored as %j is completed part by part', (stored, primary, small) => {
  const { theme, ...settings } = buildPublicThemeFormData(stored, running)
  expect(theme).toMatchObject({ colors: { primary }, radii: { large: 2, small } })
  // The running theme gives just two steps of space, 0 and 1; the third must be filled in from the
  // default scale, so a short list doesn't cut the scale off.
  expect(theme.space?.slice(0, 3)).toEqual([0, 1, defaultTheme.space[2]])
  // Settings that were never stored come out as an empty string or null, not as undefined; toEqual
  // would let an undefined key pass as absent, but not in place of these values.
  expect(settings).toEqual({ font_css: '', favicon_file_id: null, logo_file_ids: null })
})

// The unshown colours are taken from one palette as a whole: the stored one if there is any, else
// the running one. The shown colours are still completed one by one, which is why primary is
// #111111 in both cases.
test('saving the public theme unchanged leaves the colours alone that its form does not show', () => {
  const readColors = (colors?: ThemeInput['colors']) =>
    buildPublicThemeFormData({ theme: { colors } }, running).theme.colors
  expect(readColors()).toMatchObject({ info: '#555555', primary: '#111111' })
  const beside = readColors({ link: '#333333' })
  expect(beside).toMatchObject({ link: '#333333', primary: '#111111' })
  // it was the usual one, not the app's
  expect(beside).not.toHaveProperty('info')
})

interface PrimaryColorProps {
  theme: ThemeInput
  saved: { colors?: ThemeInput['colors'] }
}

/**
 * Writes the form's current colours into the caller's object on each render, so that the test can
 * read form state from outside the component.
 */
function PrimaryColor({ theme, saved }: PrimaryColorProps) {
  const form = useForm({ initialData: { theme }, onSubmit: () => {} })
  saved.colors = useFormData<ThemeInput>('theme', form).colors
  return (
    <PopoverGroupProvider>
      <Form form={form}>
        <ThemeColorsEditor name="theme.colors" onlyColors={['primary']} />
      </Form>
    </PopoverGroupProvider>
  )
}

test('a colour whose shades were chosen keeps them until another is picked', async () => {
  // Both colours are stored with shades. The changed 300 shade marks a set that differs from the
  // generated one, so a form that rebuilt the shades would fail. The base of danger is no valid
  // colour: the built theme has another base, so the comparison in pickColors fails and a plain
  // string takes the place of the whole object.
  const primary = { ...buildTheme().colors.primary, '300': '#abcdef' }
  const palette = { primary, danger: { ...primary, base: 'rood' } }
  const stored = { theme: { colors: palette, colorsDarkMode: palette } }
  const { theme } = buildThemeFormData(stored, running)
  for (const colors of [
    theme.colors,
    theme.colorsDarkMode,
    buildPublicThemeFormData(stored, running).theme.colors,
  ]) {
    expect(colors?.primary).toEqual(primary)
    expect(colors?.danger).toEqual(expect.any(String))
  }
  const saved: { colors?: ThemeInput['colors'] } = {}
  renderForUser(<PrimaryColor theme={theme} saved={saved} />)
  const input = screen.getByDisplayValue(primary.base)
  // Showing the colour must not reduce it: the input displays the base alone, while the form still
  // holds the object with its shades.
  expect(saved.colors?.primary).toEqual(primary)
  await userEvent.click(input)
  const text = await screen.findByRole('textbox')
  await userEvent.clear(text)
  await userEvent.type(text, '#123456')
  // A picked colour is stored as a bare string, so the old shades, #abcdef among them, are gone
  // with it.
  expect(saved.colors?.primary).toBe('#123456')
})

function Colors() {
  const [color, setColor] = useState('#ed2c8d')
  return (
    <PopoverGroupProvider>
      <ColorInput value={color} onChange={setColor} />
      <ColorInput value="#000000" onChange={() => {}} />
    </PopoverGroupProvider>
  )
}

// The second input has a fixed value and ignores changes; it is there to be opened while the first
// is still open. Both need the shared popover group around them.
test('a typed colour counts once it is one, and only one picker is open', async () => {
  renderForUser(<Colors />)
  const [field, other] = screen.getAllByRole<HTMLInputElement>('combobox')
  await userEvent.click(field!)
  const typed = screen.getByRole<HTMLInputElement>('textbox', { name: '[color]' })
  // Each row gives the typed text, what the text box then shows and what the field holds. Five
  // digits, or a g among them, stay visible but leave the field at #ed2c8d. A full code counts and
  // is put in lower case in both places. The valid row has to come last, since it changes the
  // value that the others expect to find.
  for (const [text, shown, value] of [
    ['#12345', '#12345', '#ed2c8d'],
    ['#12345g', '#12345g', '#ed2c8d'],
    ['#1A2B3C', '#1a2b3c', '#1a2b3c'],
  ] as const) {
    await userEvent.clear(typed)
    await userEvent.type(typed, text)
    expect([typed.value, field!.value]).toEqual([shown, value])
  }
  await userEvent.click(other!)
  expect(screen.getAllByRole('textbox', { name: '[color]' })).toHaveLength(1)
  expect(field!.getAttribute('aria-expanded')).toBe('false')
  await userEvent.keyboard('{Escape}')
  expect(screen.queryByRole('textbox', { name: '[color]' })).toBeNull()
})
