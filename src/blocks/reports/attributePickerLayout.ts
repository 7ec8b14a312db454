import styled from '@emotion/styled'
import { radius, space, surfaceBackground, themeColor } from '@/ui/theme/styles'

/** One side of the picker: what is chosen, or what can be. */
export const PickerSide = styled.div`
  flex: 1 1 0;
  display: flex;
  flex-direction: column;
  min-width: 0;
  min-height: 0;
`

export const PickerHeader = styled.div`
  flex: none;
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
  padding: ${space(2, 3)};
`

export const PickerListBox = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  min-height: 0;
  overflow: hidden;
  border-radius: ${radius()};
  background: ${surfaceBackground()};

  /* what is dragged can be dropped here */
  &[data-target] {
    box-shadow: inset 0 0 0 2px ${themeColor('primary')};
  }
`

/** Stands in the list box, around the attributes. */
export const PickerList = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  padding: ${space(1)};
  overflow-y: auto;
`
