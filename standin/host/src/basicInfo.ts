import { store } from './store.ts'

/** The settings of the whole product, which a host fetches before it shows the module. */
export function storeBasicInfo(): void {
  if (store.get('basicInfo')) return
  store.set('basicInfo', {
    basicConfig: {
      appOralEngineGrayConfigV2: {
        grayEngineConfigEnable: true,
        globalConfigs: [{ oralType: 'paragraph', engineType: 'zhiyan', moduleKeys: ['text-homework'] }],
      },
    },
    newBanners: [],
    otherInfo: {
      customerServicePhone: '400-000-0000',
      customerServiceTime: '9:00-21:00',
      userAgreementLink: 'https://h5.velmo.example/user-agreement',
      userPrivacyLink: 'https://h5.velmo.example/privacy',
    },
  })
}
