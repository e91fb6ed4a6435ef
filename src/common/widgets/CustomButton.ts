export { CustomButton } from '@/plugins/base_ui/widgets/CustomButton.tsx'
