/**
 * Lets code import .svg files, each typed as a numeric asset id.
 */
declare module '*.svg' {
  const asset: number
  export default asset
}
