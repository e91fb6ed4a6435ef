/** How far the data of a screen is. */
export type AppLoadDataStatus = 'loading' | 'failure' | 'success' | 'empty'
