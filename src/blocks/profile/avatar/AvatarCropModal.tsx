/*
 * Shows a chosen image under a square frame in which it can be zoomed, and uploads the cut-out as
 * the user's photo. The zoom state drives both the slider and the editor, and saving stays
 * disabled until the editor reports that the image has loaded. On save the crop is read from the
 * editor through its ref, compressed to a JPEG and sent as form data. A successful save and an
 * unreadable image both end in onClose.
 */
import { Suspense, useRef, useState } from 'react'
import type { AvatarEditorRef } from 'react-avatar-editor'
import { useServerAction } from '@/core/actions/useServerAction'
import type { User } from '@/core/auth/user'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { ActionButton } from '@/ui/actions/ActionButton'
import { createPieceOnDemand } from '@/ui/errors/pieceOnDemand'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { SliderInput } from '@/ui/inputs/numbers/SliderInput'
import { Flex } from '@/ui/primitives/layout/Flex'
import { BlockLoader } from '@/ui/primitives/loading/BlockLoader'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { compressPhoto } from './compressPhoto'

const CropEditor = createPieceOnDemand(() => import('react-avatar-editor'))

interface AvatarCropModalProps {
  user: User
  /** An image. */
  file: File
  onClose: () => void
}

/**
 * The zoom to begin with, and the one that setZoom falls back to when the slider gives 0 or no
 * value. It has to lie within the slider's range of 1 to 3.
 */
const firstZoom = 1.2
const zoomMarks = { 1: '100%', 2: '200%', 3: '300%' }

/** Cuts a square out of an image, and makes it someone's photo. */
export function AvatarCropModal({ user, file, onClose }: AvatarCropModalProps) {
  const { t } = useI18n('components.profiles.avatar.popup')
  const feedback = useFeedback()
  // A save can end after the window was closed by hand, so onClose may be called a second time,
  // and the caller has to bear that.
  const uploadAvatar = useServerAction({
    action: 'upload_avatar',
    refetch: true,
    toastMessage: t('success'),
    onSuccess: onClose,
  })
  const editor = useRef<AvatarEditorRef>(null)
  const [isLoaded, setIsLoaded] = useState(false)
  const [zoom, setZoom] = useState(firstZoom)

  async function handleUpload() {
    // The ref is empty until the editor has been fetched and mounted.
    if (!editor.current) return
    const data = new FormData()
    // The crop comes at the resolution of the image, not at the 250 pixels on screen, so it is
    // scaled down before it is sent. A Blob has no name of its own, hence the third argument.
    data.append('file', await compressPhoto(editor.current.getImage()), 'avatar.jpg')
    data.append('user_id', String(user.id))
    await uploadAvatar(data)
  }

  return (
    <Modal onClose={onClose}>
      <Window size="md" icon="camera" title={t('title')}>
        <Flex vertical gap={3} alignItems="center" padding={3}>
          <Suspense fallback={<BlockLoader height={350} />}>
            <CropEditor
              ref={editor}
              image={file}
              width={250}
              height={250}
              border={50}
              borderRadius={8}
              color={[0, 0, 0, 0.7]}
              scale={zoom}
              onLoadSuccess={() => setIsLoaded(true)}
              onLoadFailure={() => {
                // The window closes right after this, so the warning goes in a toast, which
                // outlives it.
                feedback?.toast.warn(t('unreadable'))
                onClose()
              }}
            />
          </Suspense>
          <FieldLayout label={t('zoom')} style={{ alignSelf: 'stretch' }}>
            <SliderInput
              min={1}
              max={3}
              step={0.02}
              marks={zoomMarks}
              value={zoom}
              onChange={(value) => setZoom(value || firstZoom)}
            />
          </FieldLayout>
          <ActionButton
            action={{
              key: 'upload',
              icon: 'cloud-upload',
              label: t('submit'),
              isDisabled: !isLoaded,
              onAction: handleUpload,
            }}
          />
        </Flex>
      </Window>
    </Modal>
  )
}
