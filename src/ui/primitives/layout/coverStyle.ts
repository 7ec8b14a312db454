import { radius, type Themed, themeColor } from '@/ui/theme/styles'

/** Lets a control take the clicks of the whole positioned box around it, and show its focus there. */
export const coverStyle = ({ theme }: Themed): string => `
  &::after {
    content: '';
    position: absolute;
    inset: 0;
    border-radius: ${radius()({ theme })};
  }

  &:focus-visible {
    outline: none;
  }

  &:focus-visible::after {
    outline: 2px solid ${themeColor('link')({ theme })};
  }
`
