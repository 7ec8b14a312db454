import { z } from 'zod/v3'
import { appConfig } from '@/core/api/config'
import { logDebug } from '@/core/util/diagnostics'
import type { AiAccess } from './useAiImportSettings'

const answerSchema = z.object({
  choices: z.array(z.object({ message: z.object({ content: z.string().nullish() }) })).min(1),
})

/** A long list of values takes a model about a minute. */
const longestWait = 120_000

async function askModel(key: string, organization: string, prompt: string): Promise<string> {
  // not through the platform's client: nothing of the session is for an outside service
  const answer = await fetch(`${appConfig.assistantServiceUrl}/chat/completions`, {
    method: 'POST',
    headers: {
      Authorization: `Bearer ${key}`,
      'OpenAI-Organization': organization,
      'Content-Type': 'application/json',
    },
    body: JSON.stringify({ model: 'gpt-4o', messages: [{ role: 'user', content: prompt }] }),
    credentials: 'omit',
    signal: AbortSignal.timeout(longestWait),
  })
  if (!answer.ok) throw new Error(`The model's service answered ${answer.status}`)
  return answerSchema.parse(await answer.json()).choices[0]?.message.content ?? ''
}

/** Models like to put their JSON in a fenced block. */
const withoutFence = (text: string) =>
  text
    .trim()
    .replace(/^```json\r?\n/, '')
    .replace(/\r?\n```$/, '')

/** The model's answer as JSON; nothing when it gave none that can be read. */
export async function requestAiCompletion(
  { open_ai_api_key: key, open_ai_organization: organization }: AiAccess,
  prompt: string,
): Promise<unknown> {
  if (!key || !organization) return undefined
  try {
    logDebug('Ai', `Sending: ${prompt}`)
    const text = await askModel(key, organization, prompt)
    logDebug('Ai', `Response: ${text}`)
    return text ? JSON.parse(withoutFence(text)) : undefined
  } catch (error) {
    // a browser that refuses a header quotes it
    console.error('OpenAI error', String(error).replaceAll(key, '…'))
    return undefined
  }
}
