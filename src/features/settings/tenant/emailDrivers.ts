/*
 * Describes each e-mail driver: its icon and colour, the settings fields it needs and the zod
 * schema those settings must meet. The helpers text and secret build the field definitions, the
 * drivers table combines them with the schemas, and registerEnum turns the table into the
 * EmailDriver enum.
 */
import { type ZodTypeAny, z } from 'zod/v3'
import { type EnumMeta, type KeyOf, registerEnum } from '@/core/enums/registry'
import type { AttributeDefinition } from '@/domain/records/attributes'
import { emailDriverKeys } from '@/domain/records/enumKeys'

interface EmailDriverMeta extends EnumMeta {
  /** Settings of the driver's own, with what is usual for them. */
  fields?: readonly AttributeDefinition[]
  /**
   * Both this and fields are optional because a driver may have nothing to set, as log does.
   */
  validation?: ZodTypeAny
}

/**
 * Taken from AttributeDefinition so that the helpers follow its shape. A label with Dutch alone,
 * such as { nl: 'Server' }, has to fit it.
 */
type Label = AttributeDefinition['label']

/** A label that is one text is the service's own word, in every language the same. */
const text = (name: string, label: string | Label, defaultValue?: string): AttributeDefinition => ({
  ...{ type: 'text', name, label: typeof label === 'string' ? { nl: label } : label },
  ...(defaultValue && { defaultValue }),
})

/**
 * Takes the same arguments as text and differs in the password component, which comes after the
 * spread so that it wins.
 */
const secret = (...field: Parameters<typeof text>): AttributeDefinition => ({
  ...text(...field),
  component: 'password',
})

const labels = {
  port: { nl: 'Poort', en: 'Port', de: 'Port', fr: 'Port' },
  username: { nl: 'Gebruikersnaam', en: 'Username', de: 'Benutzername', fr: 'Nom d’utilisateur' },
  password: { nl: 'Wachtwoord', en: 'Password', de: 'Passwort', fr: 'Mot de passe' },
  encryption: { nl: 'Encryptie', en: 'Encryption', de: 'Verschlüsselung', fr: 'Chiffrement' },
}

/**
 * Refuses an empty text, but a single space passes, as nothing is trimmed.
 */
const filledIn = z.string().min(1)

/**
 * The Record type makes a driver key without an entry here a compile error. A schema names just
 * what must be filled in: smtp accepts a blank username or password, and postmark a blank message
 * stream. The usual port 587 passes, while 0, 25.5 and 65536 are refused.
 */
const drivers: Record<(typeof emailDriverKeys)[number], EmailDriverMeta> = {
  smtp: {
    icon: 'mailbox',
    color: 'primary',
    fields: [
      text('host', 'Server'),
      { type: 'number', name: 'port', label: labels.port, defaultValue: 587 },
      text('username', labels.username),
      secret('password', labels.password),
      {
        ...{ type: 'enum', name: 'encryption', label: labels.encryption },
        ...{ options: ['tls', 'ssl', 'none'], defaultValue: 'ssl' },
      },
    ],
    validation: z.object({ host: filledIn, port: z.number().int().min(1).max(65_535) }),
  },
  ses: {
    icon: 'aws',
    color: 'tertiary',
    fields: [
      text('key', 'Access key ID'),
      secret('secret', 'Secret access key'),
      text('region', 'Region', 'eu-west-1'),
    ],
    validation: z.object({ key: filledIn, secret: filledIn, region: filledIn }),
  },
  mailgun: {
    icon: 'at',
    color: 'danger',
    fields: [
      text('domain', 'Domain'),
      secret('secret', 'Secret'),
      text('endpoint', 'Endpoint', 'api.eu.mailgun.net'),
    ],
    validation: z.object({ domain: filledIn, secret: filledIn, endpoint: filledIn }),
  },
  postmark: {
    icon: 'stamp',
    color: 'info',
    fields: [secret('token', 'Token'), text('message_stream_id', 'Message stream ID')],
    validation: z.object({ token: filledIn }),
  },
  log: { icon: 'power-off', color: 'muted' },
}

/** The services that send the agency's e-mail; "log" sends none. */
export const EmailDriver = registerEnum('EmailDriver', emailDriverKeys, drivers)
/**
 * Shares its name with the constant, so one import serves as both the value and the type of its
 * keys.
 */
export type EmailDriver = KeyOf<typeof EmailDriver>
