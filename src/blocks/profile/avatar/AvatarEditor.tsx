/*
 * Shows a person's photo, name, company and a few facts, and lets the photo be replaced or
 * removed. An invisible file input lies over the photo; choosing a file puts it in state, which
 * opens the crop window, and closing that window empties both the state and the input. Removing
 * skips the window and calls the server action directly. The user's avatar_uri decides between the
 * photo and the upload tile, and whether there is anything to remove.
 */
import styled from '@emotion/styled'
import { useRef, useState } from 'react'
import { useServerAction } from '@/core/actions/useServerAction'
import type { User } from '@/core/auth/user'
import { useI18n } from '@/core/i18n/useI18n'
import { formatPersonName } from '@/core/titles/personName'
import { compact } from '@/core/util/lists'
import type { Worker } from '@/domain/records/people'
import { ageInYears } from '@/domain/workers/age'
import { ActionButton } from '@/ui/actions/ActionButton'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { type MetaItem, MetaList } from '@/ui/lists/MetaList'
import { handsOnFocus } from '@/ui/overlays/focusable'
import { Avatar } from '@/ui/primitives/Avatar'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Heading } from '@/ui/primitives/text/Heading'
import { fontSize, radius, readableColor, space, surfaceBackground } from '@/ui/theme/styles'
import { useOwnClose } from '@/ui/windows/useOwnClose'
import { AvatarCropModal } from './AvatarCropModal'

interface AvatarEditorProps {
  user: User
  worker?: Worker
}

/** Who someone is, with the photo that they can replace or remove. */
export function AvatarEditor({ user, worker }: AvatarEditorProps) {
  const { t } = useI18n('components.profiles.avatar')
  const deleteAvatar = useServerAction({ action: 'delete_avatar', refetch: true, redirectTo: null })
  const input = useRef<HTMLInputElement>(null)
  // The photo being cut, or undefined while no window is open. Its name is the key of the window,
  // so a file with another name starts with a fresh zoom and has to load before it can be saved.
  const [file, setFile] = useState<File>()
  const name = formatPersonName(user)
  // Only for the self-employed, and only where it adds something: a company that is named exactly
  // like the person would repeat the heading. The result can also be false, undefined or an empty
  // string, so it is tested before it is drawn.
  const company = worker?.is_self_employed && worker.company_name !== name && worker.company_name

  // A window whose save ends late calls its onClose once more, when the next photo may already be
  // open. The file is passed along so that such a call leaves the newer window alone.
  const close = useOwnClose(file, () => {
    setFile(undefined)
    // else the same file could not be chosen again
    if (input.current) input.current.value = ''
  })

  return (
    <Flex wrap gap={3} alignItems="center" padding={[3, 0]}>
      <PhotoBox>
        {user.avatar_uri ? (
          <Avatar user={user} size="extraLarge" />
        ) : (
          <UploadTile>
            <IconGlyph icon="camera" size="2x" />
            {t('upload')}
          </UploadTile>
        )}
        {user.avatar_uri && (
          <Overlay>
            <IconGlyph icon="camera" size="2x" />
          </Overlay>
        )}
        <input
          ref={input}
          type="file"
          accept="image/*"
          aria-label={t('upload')}
          onChange={(event) => setFile(event.target.files?.[0])}
        />
      </PhotoBox>
      <Flex fill vertical gap={1} alignItems="flex-start" style={{ flexBasis: '8rem' }}>
        <Heading element="h1">{name}</Heading>
        {company && (
          <Heading element="h3" color="secondary">
            {company}
          </Heading>
        )}
        <WorkerFacts worker={worker} />
        {user.avatar_uri && (
          <ActionButton
            ref={handsOnFocus}
            plain
            size="small"
            variant="muted"
            action={{
              key: 'remove',
              icon: 'trash',
              label: t('remove'),
              onAction: () => deleteAvatar({ user_id: user.id }),
            }}
          />
        )}
      </Flex>
      {file && <AvatarCropModal key={file.name} user={user} file={file} onClose={close} />}
    </Flex>
  )
}

function WorkerFacts({ worker }: Pick<AvatarEditorProps, 'worker'>) {
  const { word } = useI18n()
  const { address, date_of_birth } = worker ?? {}
  // Without a worker both fields are undefined, and compact drops the entry of each one that is
  // missing.
  const meta = compact<MetaItem>([
    address?.city && { key: 'city', icon: 'map-marker', label: address.city },
    date_of_birth && {
      key: 'age',
      icon: 'calendar',
      label: word('x-years', { count: ageInYears(date_of_birth) }),
    },
  ])
  // An empty list gives false, which React draws as nothing.
  return meta.length > 0 && <MetaList items={meta} />
}

/**
 * The input is stretched over the box and made transparent rather than hidden, so a click anywhere
 * on the photo opens the file dialog and the keyboard can still reach it. Its own focus ring can't
 * be seen at opacity 0, so the box draws one for it.
 */
const PhotoBox = styled.div`
  position: relative;
  flex: none;
  width: 8rem;
  height: 8rem;
  border-radius: ${radius()};
  overflow: hidden;

  input {
    position: absolute;
    inset: 0;
    width: 100%;
    opacity: 0;
    cursor: pointer;
  }

  &:focus-within {
    outline: 2px solid ${readableColor('primary')};
    outline-offset: 2px;
  }
`

/**
 * Fills the box where a photo would be. It handles no clicks itself: these land on the input above
 * it.
 */
const UploadTile = styled.div`
  display: flex;
  flex-direction: column;
  align-items: center;
  justify-content: center;
  gap: ${space(2)};
  height: 100%;
  background: ${surfaceBackground()};
  color: ${readableColor('muted')};
  font-size: ${fontSize(1)};
`

/**
 * Has to come before the input in PhotoBox, so that the input stays on top and takes the clicks.
 * It reacts to a hover over its direct parent, so it must remain a direct child of the box.
 */
const Overlay = styled.div`
  position: absolute;
  inset: 0;
  display: grid;
  place-items: center;
  background: rgb(0 0 0 / 50%);
  color: white;
  opacity: 0;
  transition: opacity 200ms;

  ${hoverMedia} {
    *:hover > & {
      opacity: 1;
    }
  }
`
