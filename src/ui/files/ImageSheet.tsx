/*
 * Shows an image from an address, and puts a notice in its place when the browser fails to load
 * it.
 */
import styled from '@emotion/styled'
import { useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { Callout } from '@/ui/primitives/notices/Callout'
import { shadow } from '../theme/styles'

/** A picture on a white sheet, or that it can't be read. */
export function ImageSheet({ url, alt }: { url: string; alt: string }) {
  const { t } = useI18n('components.files')
  // Holds the address that failed and not just a flag, so that another url gets its own try
  // without a reset.
  const [unreadableUrl, setUnreadableUrl] = useState<string>()
  if (unreadableUrl === url) return <Callout error={t('unreadable-image')} />
  return (
    <Sheet>
      <img src={url} alt={alt} onError={() => setUnreadableUrl(url)} />
    </Sheet>
  )
}

const Sheet = styled.div`
  min-height: 100px;
  padding: 2px;
  overflow: auto;
  background: white;
  box-shadow: ${shadow()};
  color: black;

  > img {
    display: block;
    width: 100%;
  }
`
