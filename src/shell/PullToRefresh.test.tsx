// @vitest-environment jsdom
import { act, fireEvent, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { PullToRefresh, type PullToRefreshProps } from './PullToRefresh'

/**
 * A `props.onRefresh` overrides the mock made here, so a test that passes its own must check that
 * one, not the returned one. `content` is the element around the text, the one that is moved.
 */
function renderContent(props: Partial<PullToRefreshProps> = {}) {
  const onRefresh = vi.fn(async () => {})
  renderInTheme(
    <PullToRefresh onRefresh={onRefresh} {...props}>
      <p>Text</p>
    </PullToRefresh>,
  )
  return { onRefresh, content: screen.getByText('Text').parentElement! }
}

const at = (pageY: number, pageX = 50) => ({ touches: [{ pageX, pageY }] })

/** Moves a finger through these heights. */
function pull(...heights: number[]) {
  // Heights count from a touch at 100, so 66 means a move to 166. The finger stays down until
  // `letGo`.
  const text = screen.getByText('Text')
  fireEvent.touchStart(text, at(100))
  for (const height of heights) fireEvent.touchMove(text, at(100 + height))
}

/**
 * The async act lets the refresh promise settle before the test goes on.
 */
const letGo = () => act(async () => void fireEvent.touchEnd(screen.getByText('Text')))

// With the default threshold of 65, 60 falls short and 66 suffices. Moving above the start ends a
// pull that has not got that far; one that has still refreshes after going back.
test.each([
  [[60], false],
  [[66], true],
  [[30, -5, 80], false],
  [[70, 20], true],
  [[70, -5], true],
])('a pull through %j refreshes: %s', async (heights, refreshes) => {
  const { onRefresh, content } = renderContent()
  pull(...heights)
  await letGo()
  expect(onRefresh).toHaveBeenCalledTimes(refreshes ? 1 : 0)
  expect(content.style.transform).toBe('')
})

test('the content follows the finger, but not for ever', () => {
  const { content } = renderContent()
  pull(40)
  expect(content.style.transform).toBe('translateY(40px)')
  pull(200)
  expect(content.style.transform).toBe('translateY(70px)')
})

test('scrolling and swiping are left alone', async () => {
  const { onRefresh, content } = renderContent()
  const text = screen.getByText('Text')
  fireEvent.touchStart(text, at(100))
  // `fireEvent` returns false once a handler prevents the default, so true means the browser keeps
  // the swipe.
  expect(fireEvent.touchMove(text, at(110, 90)), 'sideways').toBe(true)
  fireEvent.touchMove(text, at(200))
  await letGo()

  content.scrollTop = 10
  pull(80)
  await letGo()
  expect(onRefresh).not.toHaveBeenCalled()
})

test('a tap during a refresh starts no second one, and a failure frees the content', async () => {
  let fail: (error: Error) => void = () => {}
  const onRefresh = vi.fn(
    () =>
      new Promise<void>((_, reject) => {
        fail = reject
      }),
  )
  const { content } = renderContent({ onRefresh })
  pull(80)
  await letGo()
  // While refreshing, the content rests at the threshold of 65, not at the 80 pulled or the limit
  // of 70.
  expect(content.style.transform).toBe('translateY(65px)')
  pull()
  await letGo()
  expect(onRefresh).toHaveBeenCalledTimes(1)

  await act(async () => fail(new Error('No connection')))
  expect(content.style.transform).toBe('')
  pull(80)
  await letGo()
  expect(onRefresh).toHaveBeenCalledTimes(2)
})
