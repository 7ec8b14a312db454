import { keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import { useI18n } from '@/core/i18n/useI18n'
import { useIsStoreOutdated } from '@/core/store/context'
import { InfoMessage } from '../page/InfoMessage'

/** Says in a small line that the records on the screen may be old. */
export function OutdatedNotice() {
  const { t } = useI18n('main')
  return (
    useIsStoreOutdated() && (
      <Line role="status">
        <InfoMessage unimportant icon="wifi-slash" message={t('outdated-records')} />
      </Line>
    )
  )
}

const appear = keyframes`
  from {
    height: 0;
    visibility: hidden;
  }
`

/** Most failures have passed before anyone needs to know. */
const delay = '4s'

const Line = styled.div`
  flex: none;
  display: flex;
  justify-content: center;
  align-items: center;
  height: 1.75rem;
  overflow: hidden;
  animation: ${appear} 200ms ${delay} backwards;
`
