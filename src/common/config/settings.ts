/**
 * What differs from one installation of the product to the next. The addresses here are those of the stand-in
 * back end; the back end must know the same salt.
 */
export const settings = {
  /** Without a slash at the end. "stg" in the host app's own host name chooses the development set. */
  hosts: {
    release: {
      host: 'https://api.velmo.example',
      commonHost: 'https://common.velmo.example',
      shopHost: 'https://shop.velmo.example',
      payHost: 'https://pay.velmo.example',
    },
    development: {
      host: 'https://stg-api.velmo.example',
      commonHost: 'https://stg-common.velmo.example',
      shopHost: 'https://stg-shop.velmo.example',
      payHost: 'https://stg-pay.velmo.example',
    },
  },

  /** The site of the report pages and shared pages. */
  webOrigins: {
    release: 'https://h5.velmo.example',
    development: 'https://stg-h5.velmo.example',
  },

  requests: {
    /** Nine characters that the module and the back end share. */
    signSalt: 'v3lm0Sign',
    /** Requests to any other domain carry the name of the production API as their "Host". */
    productDomain: 'velmo.example',
    productionHost: 'api.velmo.example',
  },

  /** Stands for pupils without a photo of their own among those who like something. */
  defaultHeadPhoto: 'https://cdn.velmo.example/sys_head/student_default.png',

  /** The pupils with whom the app stores review the app. */
  reviewAccountIds: ['review-android', 'review-ios'],
  visitorAccount: { id: 'visitor', loginAccount: 'visitor' },
}
