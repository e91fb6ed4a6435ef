export { ListUtils } from '@/plugins/base_kit/base/utils/ListUtils.ts'
