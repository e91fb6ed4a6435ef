/** Everything that differs from one installation of the module to another. */
export const settings = {
  hosts: {
    release: {
      host: 'https://api.velmo.example',
      commonHost: 'https://common.velmo.example',
      shopHost: 'https://shop.velmo.example',
      payHost: 'https://pay.velmo.example',
    },
    // "stg" in the host name that the app reports selects these, so no address of the release may hold it.
    development: {
      host: 'https://api-stg.velmo.example',
      commonHost: 'https://common-stg.velmo.example',
      shopHost: 'https://shop-stg.velmo.example',
      payHost: 'https://pay-stg.velmo.example',
    },
  },

  /** The account that everybody without one of their own shares. */
  visitorAccount: { id: 'visitor', loginAccount: 'visitor' },
  /** The accounts with which the app stores try the app. */
  reviewAccountIds: ['review-1', 'review-2'],
}
