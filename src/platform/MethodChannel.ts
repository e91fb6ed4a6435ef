import { type CallHandler, HostTransport } from './HostTransport.ts'

/**
 * A named line to the host. A method that the other side does not handle answers null;
 * an error reply rejects with a `HostError`.
 */
export class MethodChannel {
  constructor(readonly name: string) {}

  invokeMethod(method: string, args: unknown = null): Promise<unknown> {
    return HostTransport.call(this.name, method, args)
  }

  setMethodCallHandler(handler: CallHandler | null): void {
    HostTransport.handle(this.name, handler)
  }
}
