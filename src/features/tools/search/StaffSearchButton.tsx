/*
 * Puts a search button into a list item and opens the staff's search in a modal window. One
 * boolean state holds whether the modal is there: the button sets it, and closing the modal or any
 * navigation clears it. StaffSearch mounts with the modal and receives a function for the items,
 * not the items themselves, so rendering the bar describes no records.
 */
import styled from '@emotion/styled'
import { useEffect, useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useHistory } from '@/core/router/context'
import { narrowScreenMaxWidth, tabBarTabWidth, tabBarTabWidthNarrow } from '@/core/routes/tabBar'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { StaffSearch } from './StaffSearch'
import { useStaffSearchItems } from './staffSearchItems'

/** The staff's search in the bar at the bottom of a phone. */
export function StaffSearchButton() {
  const word = useBundleTranslator('words')
  const readItems = useStaffSearchItems()
  const history = useHistory()
  const [isOpen, setIsOpen] = useState(false)
  // Opening a hit is a navigation too, and this is what takes the modal away then. What listen
  // returns becomes the effect's cleanup.
  useEffect(() => history.listen(() => setIsOpen(false)), [history])
  return (
    <Item>
      <Button
        type="button"
        aria-label={word('search')}
        aria-haspopup="dialog"
        aria-expanded={isOpen}
        onClick={() => setIsOpen(true)}
      >
        <Pill>
          <IconGlyph icon="search" />
        </Pill>
      </Button>
      {isOpen && (
        <Modal onClose={() => setIsOpen(false)}>
          <Window title={word('search')} icon="search" size="sm" maxHeight={600}>
            <StaffSearch readItems={readItems} />
          </Window>
        </Modal>
      )}
    </Item>
  )
}

const Item = styled.li`
  flex: none;
  display: flex;
`

/**
 * The negative offset draws the focus ring inside the button's edge.
 */
const Button = styled.button`
  display: flex;
  align-items: center;
  justify-content: center;
  width: ${tabBarTabWidth}px;
  color: inherit;
  cursor: pointer;

  &:focus-visible {
    outline-color: currentColor;
    outline-offset: -4px;
  }

  @media (max-width: ${narrowScreenMaxWidth}px) {
    width: ${tabBarTabWidthNarrow}px;
  }
`

/**
 * The radius is half the height, 2.66 / 2 = 1.33rem, which makes the ends fully round.
 */
const Pill = styled.span`
  display: flex;
  align-items: center;
  justify-content: center;
  width: 4rem;
  height: 2.66rem;
  border-radius: 1.33rem;
  background: color-mix(in srgb, currentColor 20%, transparent);
  font-size: 1.33rem;
`
