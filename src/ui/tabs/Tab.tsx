import styled from '@emotion/styled'
import type { TabProps } from './tabRules'

/** One tab of `Tabs`, which reads its props. */
export const Tab = ({ children }: TabProps) => <Column>{children}</Column>

const Column = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  min-height: 0;
`
