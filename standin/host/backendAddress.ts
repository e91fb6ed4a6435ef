/** The product's host names lead to the stand-in back end, as an entry in the phone's name table would. */
const productName = /^https:\/\/[\w-]+\.velmo\.example/

export const backendAddress = (url: string, backend: string): string => url.replace(productName, backend)
