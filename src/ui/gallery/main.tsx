// Every component in its states, in light and dark: the place to look while building. `npm run dev`
// serves it as /gallery.html; it is no part of the build.
import styled from '@emotion/styled'
import { StrictMode, useEffect, useState } from 'react'
import { createRoot } from 'react-dom/client'
import { loadIcons } from '../icons/drawings'
import { useThemeContext } from '../theme/context'
import { space, themeColor } from '../theme/styles'
import type { Exhibit } from './exhibit'
import { Surroundings } from './Surroundings'

/**
 * Vite resolves these patterns while it transforms the file, so they have to be literals. `eager`
 * gives the loaded modules instead of functions that import them. A new file in one of these
 * folders shows up by itself.
 */
const modules = import.meta.glob<{ exhibits: Exhibit[] }>(
  ['./exhibits/*.tsx', '../../domain/gallery/exhibits/*.tsx', '../../blocks/gallery/exhibits/*.tsx'],
  { eager: true },
)
/**
 * Each matched file has to export `exhibits`; otherwise an undefined lands in the list and the
 * filters below fail on it. Names serve as React keys and link targets, so they should differ
 * across files.
 */
const exhibits = Object.values(modules).flatMap((module) => module.exhibits)

/**
 * Drops the '#': '#Page%20pieces' becomes 'Page pieces', and no hash gives an empty string.
 */
const readHash = () => decodeURIComponent(window.location.hash.slice(1))

function Gallery() {
  const { darkMode, setDarkMode } = useThemeContext()
  const [chosen, setChosen] = useState(readHash)
  // The links change nothing but the hash; this listener carries it into state, so the back button
  // works too.
  useEffect(() => {
    const handleHashChange = () => setChosen(readHash())
    window.addEventListener('hashchange', handleHashChange)
    return () => window.removeEventListener('hashchange', handleHashChange)
  }, [])
  const alone = exhibits.filter(({ name }) => name === chosen)
  // A hash that names no exhibit, such as '#alles', shows all but the large ones, which need their
  // own link.
  const shown = alone.length ? alone : exhibits.filter(({ isLarge }) => !isLarge)
  return (
    <Page>
      <nav>
        <button type="button" onClick={() => setDarkMode(!darkMode)}>
          {darkMode ? 'Licht' : 'Donker'}
        </button>
        <a href="#alles">Alles</a>
        {exhibits.map(({ name }) => (
          <a key={name} href={`#${encodeURIComponent(name)}`}>
            {name}
          </a>
        ))}
      </nav>
      {shown.map(({ name, Component }) => (
        <section key={name} aria-label={name}>
          <h2>{name}</h2>
          <Component />
        </section>
      ))}
    </Page>
  )
}

const Page = styled.main`
  overflow: auto;
  padding: ${space(4)};
  background: ${themeColor('pageBackground')};
  color: ${themeColor('body')};

  > nav {
    display: flex;
    flex-wrap: wrap;
    gap: ${space(2)};
  }

  > section {
    margin-top: ${space(5)};
  }
`

loadIcons()

const element = document.getElementById('app')
if (element) {
  createRoot(element).render(
    <StrictMode>
      <Surroundings>
        <Gallery />
      </Surroundings>
    </StrictMode>,
  )
}
