// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'
import { renderForUser } from '@/domain/display/testSurroundings'
import { ReportAttributeItem } from './ReportAttributeItem'

/**
 * The constant type keeps 'String' a literal, which the item's type needs.
 */
const item = {
  attribute: 'first_name',
  name: 'worker.user.first_name',
  label: 'Voornaam',
  type: 'String',
} as const

test.each([
  [false, 'Voornaam toevoegen'],
  [true, 'Voornaam weghalen'],
])(
  'an attribute that is chosen (%s) moves by its button or a double click on its row',
  async (isSelected, title) => {
    const move = vi.fn()
    renderForUser(<ReportAttributeItem {...item} isSelected={isSelected} onDoubleClick={move} />)
    await userEvent.dblClick(screen.getByText('Voornaam'))
    // Whole argument lists are compared, so the handler must get the name alone, without the
    // event.
    expect(move.mock.calls).toEqual([[item.name]])
    // Both clicks on the button count, but their double click must not reach the row: 1 + 2 = 3
    // calls, not 4.
    await userEvent.dblClick(screen.getByRole('button', { name: title }))
    expect(move).toHaveBeenCalledTimes(3)
  },
)
