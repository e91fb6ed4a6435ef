/** How far a page, or one part of it, has come. */
export type ViewState = 'init' | 'loading' | 'content' | 'error'
