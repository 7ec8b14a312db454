import { touchMedia } from './breakpoints'

/** Lets a finger hit a small control beside its edge too; it takes no more room. */
export const touchTarget = `
  ${touchMedia} {
    position: relative;

    &::after {
      content: '';
      position: absolute;
      top: 50%;
      left: 50%;
      width: max(100%, 44px);
      height: max(100%, 44px);
      transform: translate(-50%, -50%);
    }
  }
`
