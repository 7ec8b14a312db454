/*
 * Turns an array of items into labelled rows of one description list. Empty entries are dropped
 * before they are taken apart, so a caller can write `condition && item` in the array.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'
import { ownProps, radius, type SpaceProps, spaceProp } from '../theme/styles'
import { KeyValueRow, type KeyValueRowProps } from './KeyValueRow'

/**
 * For a key such as 'order.customer.name' the label is that of 'name'; a key without a dot is used
 * whole, as -1 + 1 starts the slice at 0.
 */
export interface KeyValueItem extends KeyValueRowProps {
  /** Without a label, the attribute named after its last dot gives it. */
  key: string
}

interface KeyValueListProps extends Pick<SpaceProps, 'margin' | 'padding'> {
  items?: readonly (KeyValueItem | null | undefined | false | '')[]
  /** After the rows. */
  children?: ReactNode
}

/** Labelled values below each other. */
export function KeyValueList({ items = [], children, ...space }: KeyValueListProps) {
  const { attr } = useI18n()
  return (
    <Frame {...space}>
      {compact(items).map(({ key, label = attr(key.slice(key.lastIndexOf('.') + 1)), ...row }) => (
        <KeyValueRow key={key} label={label} {...row} />
      ))}
      {children}
    </Frame>
  )
}

const Frame = styled('dl', ownProps())<SpaceProps>`
  overflow: hidden;
  margin: ${spaceProp('margin')};
  padding: ${spaceProp('padding')};
  border-radius: ${radius()};
`
