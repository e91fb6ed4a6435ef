/** Any class, abstract ones included: what a mixin can be put on. The language asks for exactly these arguments. */
// biome-ignore lint/suspicious/noExplicitAny: a mixin's constructor must take any[]
export type Constructor<T = object> = abstract new (...args: any[]) => T
