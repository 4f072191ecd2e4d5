declare module '@/core/navigation/routes' {
  interface Routes {
    /** A listing names the slot of the photo, a web page how many it takes. */
    Camera: { index?: number; maxPhotoLimit?: number } | undefined
  }
}
