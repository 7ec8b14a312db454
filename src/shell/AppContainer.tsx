import styled from '@emotion/styled'
import { useSetAtom } from 'jotai'
import { type ReactNode, useLayoutEffect } from 'react'
import { useTenant } from '@/core/tenant/context'
import { fontWeight, lineHeight, themeColor } from '@/ui/theme/styles'
import { documentTitleState } from './page/documentTitle'

/** The outermost frame: all that shows once the agency is known. */
export function AppContainer({ children }: { children: ReactNode }) {
  const { name } = useTenant().tenant
  // pages name themselves later, in ordinary effects; whoever leaves the app leaves their titles too
  useLayoutEffect(() => {
    document.title = name
    return () => {
      document.title = name
    }
  }, [name])
  // else the next user's window has it until their first page shows
  const setPageTitle = useSetAtom(documentTitleState)
  useLayoutEffect(() => () => setPageTitle(undefined), [setPageTitle])
  return (
    <Frame>
      <Layer>{children}</Layer>
    </Frame>
  )
}

const Frame = styled.div`
  position: relative;
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  min-height: 0;
  overflow: hidden;
  background: ${themeColor('pageBackground')};
  color: ${themeColor('body')};
  font-weight: ${fontWeight('body')};
  line-height: ${lineHeight('body')};

  b,
  strong {
    font-weight: ${fontWeight('bold')};
  }

  em {
    font-style: italic;
  }
`

const Layer = styled.div`
  position: absolute;
  inset: 0;
  display: flex;
  flex-direction: column;
`
