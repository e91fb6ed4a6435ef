/** Words are practised freely (1) or as homework (2), also as that of a course. */
export type RunKind = 1 | 2
