import { expect, test } from 'vitest'
import { useApp } from './app'
import { findFaults } from './axe'

// biome-ignore lint/correctness/useHookAtTopLevel: no hook of a component
const app = useApp()

const mainPages = {
  staff: [
    ...['/dashboard', '/diensten', '/diensten/tabel', '/diensten/agenda', '/diensten/aanmaken'],
    ...['/vacatures', '/kandidaten', '/kandidaten/1', '/kandidaten/1/agenda'],
    ...['/pools', '/pools/planning/1?periode=', '/pools/rooster/1', '/klanten', '/klanten/locaties/1'],
    ...['/administratie', '/administratie/facturen', '/rapporten', '/instellingen'],
  ],
  klant: ['/dashboard', '/agenda', '/aanvragen', '/uren', '/kandidaten', '/administratie/facturen'],
  werker: ['/dashboard', '/zoek-werk', '/agenda', '/beschikbaarheid', '/uren', '/mijn-profiel'],
}

test.each(Object.entries(mainPages))('no main page of %s keeps people out', async (name, paths) => {
  for (const path of paths) {
    const page = await app.openDesk(path, name)
    await page.getByRole('main').waitFor()
    await page.waitForLoadState('networkidle')
    await page.addStyleTag({ content: '* { transition: none !important; animation: none !important }' })
    expect(await findFaults(page), path).toEqual([])
    await page.close()
  }
})

test('the first stop of the Tab key leads past the menus into the page', async () => {
  const page = await app.openDesk('/kandidaten')
  await page.getByRole('main').waitFor()
  await page.reload()
  await page.getByRole('searchbox').or(page.getByPlaceholder('Zoeken in deze lijst')).first().waitFor()
  await page.keyboard.press('Tab')
  expect(await page.locator(':focus').innerText()).toBe('Naar de inhoud')
  await page.keyboard.press('Enter')
  await page.keyboard.press('Tab')
  expect(await page.locator('[role=tabpanel] :focus').count()).toBe(1)
})
