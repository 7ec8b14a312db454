import { apiGet, apiPost } from '../api/request'

/** The authentication endpoints answer with plain bodies. */
export const postForBody = async <Body>(path: string, data?: unknown): Promise<Body> =>
  (await apiPost<Body>(path, { data, deserialize: false })).raw

/** Without a token in the answer nobody is signed in. */
export const postForToken = async <Reply extends { token: string }>(
  path: string,
  data: unknown,
): Promise<Reply> => (await apiPost<Reply>(path, { data, deserialize: false, needsContent: true })).raw

/** It ends also when no answer comes: who waits behind the lock could only reload, and lose what they had typed. */
export const getBody = async <Body>(path: string): Promise<Body> =>
  (await apiGet<Body>(path, { deserialize: false, timeLimit: 30_000 })).raw
