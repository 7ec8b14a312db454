/**
 * The functions that the background worker runs, by name, each with one parameter of plain data.
 * The domain declares its functions here, so that the page is typed without loading them.
 * @public
 */
// biome-ignore lint/suspicious/noEmptyInterface: filled by declaration merging
export interface WebWorkerFunctions {}

export type WebWorkerFunctionName = keyof WebWorkerFunctions & string

type FunctionOf<Name extends WebWorkerFunctionName> = WebWorkerFunctions[Name]

export type WebWorkerParams<Name extends WebWorkerFunctionName> =
  FunctionOf<Name> extends (params: infer Params) => unknown ? Params : never

export type WebWorkerResult<Name extends WebWorkerFunctionName> =
  FunctionOf<Name> extends (...params: never) => infer Result ? Result : never

export interface WebWorkerRequest<Name extends WebWorkerFunctionName = WebWorkerFunctionName> {
  key: string
  functionName: Name
  params: WebWorkerParams<Name>
}

/** The `error` holds the own fields of what the function threw: a coded error keeps its code, a plain one nothing. */
export type WebWorkerResponse =
  | { key: string; type: 'Success'; functionName: WebWorkerFunctionName; result: unknown }
  | { key: string; type: 'Error'; error: { code?: string } }
