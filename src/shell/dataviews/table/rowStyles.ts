import { space, type Themed } from '@/ui/theme/styles'

/** Lines up the cells of the header, the rows and the totals. */
export const rowGrid = ({ theme }: Themed) => `
  display: grid;
  grid-template-columns: var(--table-columns);
  align-items: center;

  > * {
    min-width: 0;
    padding: ${space(1, 2)({ theme })};
  }

  > [data-number] {
    text-align: right;
  }
`
