// The library's bare core. Each part that is imported beside it adds itself, so the rest stays out of the bundle.
declare module 'node-forge/lib/*' {
  import forge from 'node-forge'
  export default forge
}
