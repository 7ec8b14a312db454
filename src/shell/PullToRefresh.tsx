import styled from '@emotion/styled'
import { type ReactNode, type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react'
import { getErrorMessage } from '@/core/api/errors'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import type { IconName } from '@/ui/icons/iconNames'
import { flatMedia, lowMedia } from '@/ui/layout/breakpoints'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { fontSize, ownProps, themeColor } from '@/ui/theme/styles'
import { scrollAboveSelectionBar } from './dataviews/selection/selectionAction'
import { watchPull } from './pullGesture'

export interface PullSettings {
  /** Pixels after which letting go refreshes. */
  pullDownThreshold?: number
  /** Pixels after which the content no longer follows the finger. */
  maxPullDownDistance?: number
  /** What the finger's way is divided by. */
  resistance?: number
}

export interface PullToRefreshProps extends PullSettings {
  /** False leaves only the scrolling. */
  isPullable?: boolean
  /** False where the content scrolls by itself. */
  scrolls?: boolean
  onRefresh: () => Promise<unknown>
  /** Shows above the content until it is pulled far enough. */
  pullingContent?: ReactNode
  /** Shows from then on, until everything is fresh. */
  refreshingContent?: ReactNode
  children: ReactNode
}

/** Scrolls its content; pulling it down from its top refreshes it. */
export function PullToRefresh({
  pullingContent = <PullingContent />,
  refreshingContent = <RefreshingContent />,
  scrolls = true,
  children,
  ...gesture
}: PullToRefreshProps) {
  const content = useRef<HTMLDivElement>(null)
  const indicator = useRef<HTMLDivElement>(null)
  const stage = usePull(content, indicator, gesture)
  return (
    <Outer className={stage}>
      <Indicator ref={indicator} role="status">
        {stage === 'dragging' && pullingContent}
        {stage === 'threshold-reached' && refreshingContent}
      </Indicator>
      <Content ref={content} scrolls={scrolls}>
        {children}
      </Content>
    </Outer>
  )
}

const RefreshLabel = ({ icon, spin }: { icon: IconName; spin?: boolean }) => (
  <IconLabel icon={icon} spin={spin} label={useI18n().word('refresh')} />
)

const PullingContent = () => <RefreshLabel icon="arrow-down" />
const RefreshingContent = () => <RefreshLabel icon="circle-notch" spin />

type Stage = 'dragging' | 'threshold-reached'

type Gesture = Pick<PullToRefreshProps, 'isPullable' | 'onRefresh' | keyof PullSettings>

/** Moves the content along with the finger; only the stages of a pull draw anything anew. */
function usePull(
  contentRef: RefObject<HTMLElement | null>,
  indicatorRef: RefObject<HTMLElement | null>,
  { isPullable = true, onRefresh, pullDownThreshold = 65, maxPullDownDistance = 70, resistance = 1 }: Gesture,
): Stage | undefined {
  const [stage, setStage] = useState<Stage>()
  const feedback = useFeedback()

  function place(distance: number, followsFinger = false) {
    const [content, indicator] = [contentRef.current, indicatorRef.current]
    if (!content || !indicator) return
    content.style.transition = followsFinger ? 'none' : ''
    content.style.transform = distance ? `translateY(${distance}px)` : ''
    indicator.style.opacity = String(Math.min(1, distance / 65))
  }

  const handlePull = useEffectEvent((travel: number) => {
    const distance = Math.min(travel / resistance, maxPullDownDistance)
    const isFarEnough = distance >= pullDownThreshold
    place(distance, true)
    setStage((current) => (isFarEnough ? 'threshold-reached' : (current ?? 'dragging')))
    return isFarEnough
  })
  const handleRefresh = useEffectEvent(async () => {
    place(pullDownThreshold)
    try {
      await onRefresh()
    } catch (error) {
      feedback?.toast.error(getErrorMessage(error))
    }
  })
  const handleRest = useEffectEvent(() => {
    place(0)
    setStage(undefined)
  })

  useEffect(() => {
    if (!isPullable || !contentRef.current) return
    return watchPull(contentRef.current, {
      onPull: (travel) => handlePull(travel),
      onRefresh: () => handleRefresh(),
      onRest: () => handleRest(),
    })
  }, [contentRef, isPullable])
  return stage
}

const Outer = styled.div`
  position: relative;
  flex: 1 1 0;
  display: flex;
  flex-direction: column;
  min-width: 0;
  min-height: 0;
  overflow: hidden;

  &.dragging,
  &.threshold-reached {
    user-select: none;
  }
`

const Indicator = styled.div`
  position: absolute;
  inset: 0 0 auto;
  display: flex;
  align-items: center;
  justify-content: center;
  height: 65px;
  opacity: 0;
  color: ${themeColor('muted')};
  font-size: ${fontSize(2)};
  pointer-events: none;
`

const Content = styled('div', ownProps())<{ scrolls: boolean }>`
  flex: 1 1 0;
  display: flex;
  flex-direction: column;
  min-height: 0;
  overflow-x: hidden;
  overflow-y: ${({ scrolls }) => (scrolls ? 'auto' : 'hidden')};
  overscroll-behavior-y: contain;
  transition: transform 0.2s cubic-bezier(0, 0, 0.31, 1);

  ${lowMedia} {
    overflow-y: auto;
    ${scrollAboveSelectionBar}
  }

  ${flatMedia} {
    overscroll-behavior-y: auto;
  }
`
