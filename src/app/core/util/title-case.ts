/** "pending approval" becomes "Pending Approval". */
export const toTitleCase = (text: string) =>
  text.replace(/\S+/g, word => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase());
