import { integer, jsonRecord } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** How many online mock exams wait for the pupil. */
export class MockExamNotice extends jsonRecord({ unfinishedMockExamCount: integer }) {}
