/*
 * Turns the agency's communication settings into a row of buttons that open a mail, a call or a
 * WhatsApp chat. Each setting stands by itself, so a button appears just for those that have a
 * value, and the fallback takes the place of the row if none has.
 */
import type { ComponentProps, ReactNode } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { formatPhoneNumber } from '@/domain/display/values/phoneNumber'
import { useTenantSettings } from '@/domain/store/tenantSettings'
import { Button } from '@/ui/buttons/Button'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { Flex } from '@/ui/primitives/layout/Flex'

/**
 * Takes the layout props of Flex, but no children, as the component makes its own.
 */
interface TenantHelpContactsProps extends Omit<ComponentProps<typeof Flex>, 'children'> {
  /** Shows when the agency has set no way to reach it. */
  fallback?: ReactNode
}

/** The ways to reach the agency, each a button. */
export function TenantHelpContacts({ fallback, vertical, ...row }: TenantHelpContactsProps) {
  const t = useBundleTranslator('modules.feedback.tenant')
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  const {
    tenant_help_email: email,
    tenant_help_phone_number: phone,
    tenant_help_whatsapp_phone_number: whatsapp,
  } = useTenantSettings('Communication')
  // Empty strings count as not set. Without a fallback this renders nothing.
  if (!email && !phone && !whatsapp) return fallback
  // vertical is kept out of the spread: inside it, a false from the caller would undo the stacking
  // on small screens. The other props come last, so a caller's gap wins over 2. Numbers are
  // formatted for the label alone; the link gets them as stored.
  return (
    <Flex gap={2} vertical={vertical || isTouchOrSmall} {...row}>
      {email && (
        <Button
          plain
          icon="envelope"
          label={t('email', { address: email })}
          href={`mailto:${email}`}
          openLinkInNewWindow
        />
      )}
      {phone && (
        <Button
          plain
          icon="phone"
          label={t('phone', { number: formatPhoneNumber(phone) })}
          href={`tel:${phone}`}
          openLinkInNewWindow
        />
      )}
      {whatsapp && (
        <Button
          plain
          icon="comment"
          label={t('whatsapp', { number: formatPhoneNumber(whatsapp) })}
          href={`https://wa.me/${whatsapp}`}
          openLinkInNewWindow
        />
      )}
    </Flex>
  )
}
