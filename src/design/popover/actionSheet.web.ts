// Asked for a name that it lacks, the web kit would come with all its components.
export const showActionSheet = undefined
