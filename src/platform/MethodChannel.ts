import { type CallHandler, HostTransport } from './HostTransport.ts'
import type { HostChannel, HostMethod, ModuleMethod } from './hostContract.ts'
import { patienceWith } from './hostPatience.ts'

export interface CallOptions {
  /** Milliseconds after which silence is a failure, whatever holds for the method otherwise. */
  within?: number | undefined
}

/**
 * A named line to the host. A method that the other side does not handle answers null;
 * an error reply rejects with a `HostError`, and one that does not come in time with a `LostAnswer`.
 */
export class MethodChannel<Name extends HostChannel> {
  constructor(readonly name: Name) {}

  invokeMethod(
    method: HostMethod<Name>,
    args: unknown = null,
    { within }: CallOptions = {},
  ): Promise<unknown> {
    const patience = within ? { within, mayBeSilent: false } : patienceWith(method)
    return HostTransport.call(this.name, method, args, patience)
  }

  /** Asks for no answer, and never fails. */
  tell(method: HostMethod<Name>, args: unknown): void {
    HostTransport.tell(this.name, method, args)
  }

  /** Whatever is none of the named methods comes to the handler too, which answers null. */
  setMethodCallHandler(handler: ((method: ModuleMethod<Name>, args: unknown) => unknown) | null): void {
    HostTransport.handle(this.name, handler as CallHandler | null)
  }
}
