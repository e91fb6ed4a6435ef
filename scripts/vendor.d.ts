declare module 'postcss-pxtorem'
