/** Lets a finger hit a small control beside its edge too; it takes no more room. */
export const touchTarget = `
  @media (any-hover: none) {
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
