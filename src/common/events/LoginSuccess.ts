import { EventNotification } from './EventNotification.ts'

export class LoginSuccess extends EventNotification {
  constructor() {
    super('LoginSuccess')
  }
}
