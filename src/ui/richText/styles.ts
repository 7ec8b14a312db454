import {
  borderLine,
  colorAlpha,
  fontFamily,
  fontWeight,
  headingFontStyle,
  readableColor,
  space,
  type Themed,
  themeColor,
} from '../theme/styles'

/** The look of a formatted text, the same while it is edited and where it is shown. */
export const richTextStyles = ({ theme }: Themed): string => `
  line-height: 1.5;
  overflow-wrap: anywhere;
  white-space: pre-wrap;

  /* without weight: whoever places the blocks sets them apart */
  & :where(p, h1, h2, h3, h4, h5, h6, ul, ol, blockquote, pre, hr) {
    margin: 0;
  }

  strong {
    font-weight: ${fontWeight('bold')({ theme })};
  }

  h1, h2, h3, h4, h5, h6 {
    ${headingFontStyle({ theme })}
    font-size: 1em;
  }

  h1 {
    font-size: 1.4em;
  }

  h2 {
    font-size: 1.2em;
  }

  ul, ol {
    padding-left: 1.5em;
  }

  a {
    color: ${readableColor('link')({ theme })};
    text-decoration: underline;
  }

  blockquote {
    padding-left: ${space(3)({ theme })};
    border-left: 3px solid ${themeColor('border')({ theme })};
  }

  code, pre {
    font-family: ${fontFamily('fixedWidth')({ theme })}, monospace;
    background: ${colorAlpha('muted', 0.15)({ theme })};
  }

  pre {
    padding: ${space(2)({ theme })};
    white-space: pre-wrap;
  }

  hr {
    width: 100%;
    border: none;
    border-top: ${borderLine({ theme })};
  }
`
