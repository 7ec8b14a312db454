import styled from '@emotion/styled'
import type { ValueDisplayProps } from './valueDisplay'

/** A signature or initials, in a field that was filled in. */
export const ImageValueDisplay = ({ field }: ValueDisplayProps) => (
  <Picture style={{ backgroundImage: `url("${field.value}")` }} />
)

const Picture = styled.div`
  width: 100%;
  height: 100%;
  background: left center / contain no-repeat;
`
