// @vitest-environment jsdom

import { cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react'
import { StrictMode } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { SilentResizeObserver } from '@/ui/layout/testResizeObserver'
import { ThemeProvider } from '../theme/ThemeProvider'
import { MapMarker } from './MapMarker'
import { MapView } from './MapView'
import { toLatLng } from './toLatLng'

afterEach(cleanup)

test('bounds that hold nothing are warned of and leave the map and its markers usable', async () => {
  vi.stubGlobal('matchMedia', vi.fn().mockReturnValue({ matches: false }))
  // jsdom has no ResizeObserver, and `useView` constructs one as soon as there is a map.
  vi.stubGlobal('ResizeObserver', SilentResizeObserver)
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  // Stored coordinates put the longitude first, so 4.9 has to come out as `lng`.
  const point = toLatLng({ coordinates: [4.9, 52.37] })
  expect(point).toEqual({ lat: 52.37, lng: 4.9 })
  render(
    <StrictMode>
      <ThemeProvider>
        <MapView bounds={[]}>
          <MapMarker point={point} title="Amsterdam">
            <a href="/locaties/1">De Linde</a>
          </MapMarker>
        </MapView>
      </ThemeProvider>
    </StrictMode>,
  )
  // The map arrives through a dynamic import, hence more time than the default second.
  const marker = await screen.findByTitle('Amsterdam', undefined, { timeout: 4000 })
  // `fitBounds` throws on empty bounds and `showView` turns that into a warning; the map already
  // has the centre and zoom it was created with.
  await waitFor(() => expect(warn).toHaveBeenCalled())
  // the keyboard moves it
  expect(screen.getByRole('region', { name: '[label]' }).tabIndex).toBe(0)
  fireEvent.click(marker)
  expect(await screen.findByRole('link', { name: 'De Linde' })).toBeTruthy()

  // the first Escape is for the popup, the next one for what the map stands in
  const map = marker.closest('.leaflet-container')!
  // On window this hears only what the listener on the map's container lets through.
  const handleKeyDown = vi.fn()
  window.addEventListener('keydown', handleKeyDown)
  const pressEscape = (focused: Element) => fireEvent.keyDown(focused, { key: 'Escape', keyCode: 27 })
  pressEscape(marker)
  expect(handleKeyDown).not.toHaveBeenCalled()
  // Focus wakes Leaflet's own key handling, which must not swallow the second Escape either; the
  // popup is closed by then, so `closePopupsOnEscape` lets it pass.
  fireEvent.focus(map)
  pressEscape(map)
  expect(handleKeyDown).toHaveBeenCalledOnce()
  window.removeEventListener('keydown', handleKeyDown)
})
