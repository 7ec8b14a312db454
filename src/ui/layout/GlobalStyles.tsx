/*
 * Puts the styles of the whole page in place: fonts, resets, forced colours and corrections for
 * embedded widgets. The page and forced-colour styles are constants, while those of the feedback
 * widget are computed from the mobile keyboard's state at each render. They stand in separate
 * Global elements, so a keyboard that opens or closes replaces only the widget's rules.
 */
import '@fontsource/inter/latin-400.css'
import '@fontsource/inter/latin-600.css'
import '@fontsource/inter/latin-ext-400.css'
import '@fontsource/inter/latin-ext-600.css'
import '@fontsource/pt-mono/latin-400.css'
import { css, Global } from '@emotion/react'
import { shell } from '@/core/device/shell'
import { useMobileKeyboard } from '@/core/device/useMobileKeyboard'
import { defaultTheme } from '../theme/theme'
import { mobileMedia } from './breakpoints'
import { forcedColorStyles } from './forcedColors'

/**
 * Read once, when the module loads. These values serve as a base that a theme can override: the
 * body rule has no specificity, and the focus outline prefers --focus-color.
 */
const { colors, fonts } = defaultTheme

/**
 * The page itself never scrolls, since html and body hide what overflows; whatever is long needs a
 * scrolling box of its own. The value of --safe-area-top holds until LayoutProvider sets the same
 * variable inline on the root element, which wins over this rule. The map's z-index of 0 keeps
 * Leaflet's high inner ones within the map, so #layers with its 50 lies above them.
 */
const pageStyles = css`
  *,
  *::before,
  *::after {
    box-sizing: border-box;
  }

  :root {
    --safe-area-top: env(safe-area-inset-top, 4px);
  }

  html,
  body {
    height: 100% !important;
    overflow: hidden !important;
    line-height: 1.125rem;
  }

  /* only for fingers: browsers keep it for every element, which long lists feel when memory is cleaned up */
  @media (any-pointer: coarse) {
    html,
    body {
      touch-action: none;
    }
  }

  html {
    width: 100vw;
  }

  /* rows of columns ask how wide their surroundings are: the page, unless something nearer says so */
  body {
    container-type: inline-size;
    width: 100%;
    margin: 0;
    padding: 0;
    font-size: 1rem;
  }

  /* without weight of its own: the theme in force has the last word */
  :where(body) {
    background: ${colors.pageBackground};
    color: ${colors.body};
    font-family: ${fonts.body}, sans-serif;
  }

  body,
  button,
  input,
  select,
  textarea {
    font-weight: 400;
    font-style: normal;
  }

  button,
  input,
  select,
  textarea {
    font-family: inherit;
  }

  #app,
  body .app-container {
    display: flex;
    flex-direction: column;
    width: 100%;
    height: 100%;
    overflow: hidden;
  }

  a {
    color: inherit;
    text-decoration: none;
  }

  /* no single word on the last line */
  p {
    text-wrap-style: pretty;
  }

  button {
    padding: 0;
    border: none;
    background: none;
    color: inherit;
    /* the browser's own size, which would stay the same for who reads large letters */
    font-size: 0.8333rem;
  }

  :focus-visible {
    outline: 2px solid var(--focus-color, ${colors.link});
    outline-offset: 1px;
  }

  #layers {
    position: relative;
    z-index: 50;
  }

  .leaflet-container {
    width: 100%;
    height: 100%;
    z-index: 0;
  }

  .userback-button {
    margin-bottom: -50px !important;
  }

  @media (prefers-reduced-motion: reduce) {
    *:not(svg, .Toastify__progress-bar),
    *::before,
    *::after {
      animation-duration: 0.01ms !important;
      animation-iteration-count: 1 !important;
      /* the shortest duration would be one for everything, also for what never had any: columns, sizes, colours;
         what is put off stays so: that keeps the colours of filled-in fields */
      transition-duration: 0s !important;
    }

    /* a message closes when its bar has run out: the bar takes its time without moving */
    .Toastify__progress-bar {
      animation-timing-function: steps(1) !important;
    }
  }
`

/** Keeps the feedback widget clear of the phone's notch and of its keyboard. */
const feedbackWidgetStyles = (keyboardHeight: number | undefined) => css`
  ${mobileMedia} {
    utoolbar,
    .userback-comment .userback-comment-form,
    #userback_button_container {
      top: var(--safe-area-top) !important;
    }

    #userback_button_container {
      bottom: ${keyboardHeight === undefined ? 'initial' : `${keyboardHeight}px !important`};
    }
  }
`

/** The styles of the page itself. */
export function GlobalStyles() {
  const { isVisible, keyboardHeight } = useMobileKeyboard()
  // Only a visible keyboard on iOS yields a height. With 300 the button container gets "bottom:
  // 300px !important"; with undefined it gets a plain "initial", so a closed keyboard leaves no
  // offset behind.
  const covered = isVisible && shell.platform === 'ios' ? keyboardHeight : undefined
  return (
    <>
      <Global styles={pageStyles} />
      <Global styles={forcedColorStyles} />
      <Global styles={feedbackWidgetStyles(covered)} />
    </>
  )
}
