import { EventNotification } from './EventNotification.ts'

export class AddAccountSuccess extends EventNotification {
  constructor() {
    super('AddAccountSuccess')
  }
}
