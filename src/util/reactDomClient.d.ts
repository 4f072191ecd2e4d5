// Only the tests of hooks render through this module themselves.
declare module 'react-dom/client' {
  export function createRoot(container: object): { render(element: import('react').ReactNode): void }
}
