export { showApp as launch } from './showApp'
