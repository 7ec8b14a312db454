// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { MessageBody } from './MessageBody'

// Each row pairs the attributes of a link with the `href` it must end up with, where null means
// that the element has no such attribute. No `href` at all leads to `/`. The parser decodes
// `&#10;` to a line break within the scheme before the address is judged.
test.each([
  ['href="!!url(/agenda?week=3)"', '/agenda?week=3'],
  ['', '/'],
  ['href="https://example.com/a_(b)" class="button"', 'https://example.com/a_(b)'],
  ['href="//example.com/"', '//example.com/'],
  ['href="!!url(javascript:alert(1))"', null],
  ['href=" java&#10;script:alert(1)"', null],
  ['href="https://["', null],
  ['href="/\\[" id="layers"', '/%2F%5C%5B'],
])('a link with %s leads to %s', (attributes, address) => {
  renderInTheme(<MessageBody message={{ full_message_html: `<p><a ${attributes}>Bekijk</a></p>` }} />)
  expect(screen.getByText('Bekijk').getAttribute('href')).toBe(address)
  // the dialogs of the app look for their place by this id
  expect(document.getElementById('layers')).toBeNull()
})

test('a message keeps its markup, runs nothing and opens pages inside the app', async () => {
  // The spy still passes calls on. React reports unknown properties and misplaced text through
  // `console.error`, so the last check covers those too.
  const complain = vi.spyOn(console, 'error')
  // The blanks between the table's parts are deliberate: as children of `table` or `tr` they would
  // make React complain.
  const html = `<script>alert(1)</script><table onclick="alert(1)">
    <tr class="groupHeader"> <td colspan="2" style="text-align: right">Uren</td> </tr></table>
    <img src="javascript:alert(1)" onerror="alert(1)" alt="Logo"><form action="/x">Tekst<br></form>
    <a href="!!url(/agenda)"><b>Agenda</b></a>`
  const { container, history } = renderInTheme(<MessageBody message={{ full_message_html: html }} />)
  expect(container.innerHTML).not.toMatch(/alert|<form|onclick|onerror/)
  const cell = screen.getByRole('cell', { name: 'Uren' })
  expect([cell.getAttribute('colspan'), cell.style.textAlign, cell.parentElement?.className]).toEqual([
    '2',
    'right',
    'groupHeader',
  ])
  // The click lands on the `b` inside the link and has to bubble up to it.
  await userEvent.click(screen.getByText('Agenda'))
  expect(history.location.pathname).toBe('/agenda')
  expect(complain).not.toHaveBeenCalled()
})
