import { ChangeNotifier } from './ChangeNotifier.ts'
import type { TextFieldElement } from './TextEditingController.ts'

/** The focus of one text field; tells when it comes and goes. It may be asked for before the field is there. */
export class FocusNode extends ChangeNotifier {
  private field: TextFieldElement | null = null
  private focused = false
  private wanted = false

  get hasFocus(): boolean {
    return this.focused
  }

  get canRequestFocus(): boolean {
    return !this.field?.disabled
  }

  requestFocus(): void {
    this.wanted = this.field === null
    this.field?.focus()
  }

  unfocus(): void {
    this.wanted = false
    this.field?.blur()
  }

  /** For the text field only. Gives the action that lets go of it. */
  attach(field: TextFieldElement): () => void {
    this.field = field
    const gain = () => this.setFocused(true)
    // While the whole app is in the background the field stays the active one.
    const lose = () => this.setFocused(document.activeElement === field)
    field.addEventListener('focus', gain)
    field.addEventListener('blur', lose)
    if (this.wanted) this.requestFocus()
    return () => {
      field.removeEventListener('focus', gain)
      field.removeEventListener('blur', lose)
      if (this.field !== field) return
      this.field = null
      this.setFocused(false)
    }
  }

  private setFocused(focused: boolean): void {
    if (focused === this.focused) return
    this.focused = focused
    this.notifyListeners()
  }
}
