/*
 * Edits the roles of one contact at one location. What the user does is kept as a list of
 * functions, and each render runs them over the roles as stored at that moment, so that changes
 * from elsewhere are kept beside those made here. A save first waits for earlier edits, then sends
 * the roles of the latest render, and closes with the roles from the answer. Closing in another
 * way hands over no roles.
 */
import { isEqual } from 'es-toolkit'
import { useLayoutEffect, useRef, useState } from 'react'
import { useEarlierEdits } from '@/core/actions/useEarlierEdits'
import { useServerAction } from '@/core/actions/useServerAction'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { formatPersonName } from '@/core/titles/personName'
import { ClientContactLocationRole } from '@/domain/enums/people'
import type { ClientContact } from '@/domain/records/people'
import { getLocationRoles } from '@/domain/shifts/rules'
import { Button } from '@/ui/buttons/Button'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { getEnumIcon } from '@/ui/primitives/EnumValueIcon'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Select } from '@/ui/select/Select'
import { Modal } from '@/ui/windows/Modal'
import { useCloseWhenSent } from '@/ui/windows/useCloseWhenSent'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import type { NamedLocation } from '../namedLocations'
import {
  type BaseSetting,
  baseSettings,
  chooseBaseSetting,
  getBaseSetting,
  type Roles,
  setRole,
} from './dialogRoles'

interface EditLocationRolesDialogProps {
  contact: ClientContact
  location: NamedLocation
  /** With the roles once they are saved. */
  onClose: (contact: ClientContact, location: NamedLocation, roles?: Roles) => void
}

/**
 * For the options of the select as well as the switches, so a role looks the same in both.
 */
const lookOf = (role: ClientContactLocationRole) => ({
  icon: getEnumIcon(ClientContactLocationRole, role),
  color: ClientContactLocationRole.enum[role].color,
})

/**
 * Gets the roles as the changes before it have left them, and beside these the stored ones.
 */
type RolesChange = (roles: Roles, initial: Roles) => Roles

/**
 * isForEditors works in two places. It hides a switch unless the base setting is Edit or the role
 * is held, and it makes switching on void when the roles no longer have Edit at the time the
 * change is run. With Edit stored and approval switched on, a stored role that turns into View
 * gives just View. Switching off goes through in any case.
 */
const switches = [
  { role: 'PrimaryContact', text: 'primary-contact', isForEditors: true },
  { role: 'DeclarationApproval', text: 'declaration-approval', isForEditors: true },
  { role: 'FinancialContact', text: 'financial-contact', isForEditors: false },
] as const

/** What a contact may do at one location. */
export function EditLocationRolesDialog({ contact, location, onClose }: EditLocationRolesDialogProps) {
  const { t } = useI18n('components.clients.role-grid.edit')
  // Read at each render, so it follows the contact that is passed in.
  const initial = getLocationRoles(contact, location.id)
  // made again upon what a colleague saves meanwhile
  const [changes, setChanges] = useState<readonly RolesChange[]>([])
  const [isSaving, setIsSaving] = useState(false)
  const feedback = useFeedback()
  const findEarlierEdits = useEarlierEdits()
  // With Edit stored and approval switched on, this gives Edit and DeclarationApproval; once
  // FinancialContact is stored too, the same change gives all three. Without changes it is the
  // stored roles themselves.
  const current = changes.reduce((roles, change) => change(roles, initial), initial)
  // A save waits before it sends, and its function still sees the render in which it was clicked.
  // Through this ref it gets the roles of the latest one.
  const latest = useRef(current)
  // Has no dependencies, so it runs after every commit.
  useLayoutEffect(() => {
    latest.current = current
  })
  // Comes from the roles after all changes, so the select and the switches for editors also follow
  // what is stored elsewhere.
  const baseSetting = getBaseSetting(current)
  // The order counts. A choice of base setting starts from the stored roles and ignores those
  // built up so far, so it drops what the switches did before it; a switch used later works upon
  // that choice.
  const addChange = (change: RolesChange) => setChanges([...changes, change])
  // The missing third argument tells the caller that nothing was saved.
  const close = () => onClose(contact, location)
  const closeWhenSent = useCloseWhenSent(close)
  const saveRoles = useServerAction({
    action: 'set_client_contact_location_roles',
    deserialize: true,
    toastMessage: t('saved'),
    redirectTo: null,
    // Takes the roles from the returned record and not those that were sent, so the caller gets
    // what the server answers.
    onSuccess: ({ records: [saved] }) => onClose(contact, location, getLocationRoles(saved, location.id)),
  })

  async function handleSave() {
    setIsSaving(true)
    try {
      // This must come before latest is read: what arrives during the wait changes the stored
      // roles, and with them the roles to send.
      await findEarlierEdits()
      await saveRoles({ client_contact_id: contact.id, location_id: location.id, roles: [...latest.current] })
    } catch (error) {
      // The changes are left as they are, so the same save can be tried again.
      void feedback?.showError(error)
    } finally {
      // Also after an error, or the button would go on loading.
      setIsSaving(false)
    }
  }

  return (
    <Modal onClose={close}>
      <Window
        size="md"
        icon="user-cog"
        title={t('title', { contact: formatPersonName(contact.user), location: location.name })}
      >
        <WindowSection>
          <Flex vertical gap={3}>
            <FieldLayout label={t('base-setting')}>
              <Select<BaseSetting>
                options={baseSettings.map((setting) => ({
                  value: setting,
                  label: t(setting),
                  ...(setting === 'None' ? { icon: 'ban', color: 'muted' } : lookOf(setting)),
                }))}
                value={baseSetting}
                onChange={(setting) => addChange((_, initial) => chooseBaseSetting(setting, initial))}
              />
            </FieldLayout>
            {switches
              // a signup flow can give others a role of editors: it shows, and can be taken away
              .filter(
                ({ role, isForEditors }) => !isForEditors || baseSetting === 'Edit' || current.includes(role),
              )
              .map(({ role, text, isForEditors }) => {
                const { icon, color } = lookOf(role)
                return (
                  <Toggle
                    key={role}
                    label={t(text)}
                    labelIcon={icon}
                    labelIconColor={color}
                    color={color}
                    isChecked={current.includes(role)}
                    onChange={(isHeld) =>
                      addChange((roles) =>
                        // they may no longer be one
                        isHeld && isForEditors && !roles.includes('Edit')
                          ? roles
                          : setRole(roles, role, isHeld),
                      )
                    }
                  />
                )
              })}
          </Flex>
        </WindowSection>
        <WindowSection footer>
          <Flex gap={2}>
            <Button
              icon="save"
              label={t('save')}
              isLoading={isSaving}
              disabled={isEqual(current, initial)}
              onClick={handleSave}
            />
            <Button plain icon="times" label={t('close')} onClick={closeWhenSent} />
          </Flex>
        </WindowSection>
      </Window>
    </Modal>
  )
}
