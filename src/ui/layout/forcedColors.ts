import { css } from '@emotion/react'

/**
 * For those who have the system draw all in a few colours of their own: backgrounds and shadows then tell nothing, so
 * what is chosen gets an outline. Single pieces have outlines that are transparent until then.
 */
export const forcedColorStyles = css`
  @media (forced-colors: active) {
    [role='tab'][aria-selected='true']:not(:focus-visible),
    nav [aria-current]:not(:focus-visible),
    label:has(> input[type='radio']:checked):not(:has(:focus-visible)) {
      outline: 3px solid Highlight;
      outline-offset: -3px;
    }

    input[type='radio']:checked {
      background-color: Highlight !important;
    }

    input[role='switch'] {
      border: 1px solid !important;

      &::before {
        background: ButtonText !important;
      }

      &:checked {
        background: Highlight !important;

        &::before {
          background: HighlightText !important;
        }
      }
    }
  }
`
