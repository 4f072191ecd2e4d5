/** A dialog that has been told to close begins to fade within a few frames. */
export async function staysOpaque(node: Element) {
  for (let frame = 0; frame < 10; frame++) await new Promise(requestAnimationFrame)
  return node.checkVisibility() && !node.closest('[style*="opacity: 0"]')
}
