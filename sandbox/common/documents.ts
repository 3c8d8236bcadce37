/** Records as the REST resources answer them. */
export const asDocument = <Attributes>(attributes: Attributes) => ({ data: { attributes } });
export const asList = <Attributes>(records: Attributes[]) => ({ data: records.map(attributes => ({ attributes })) });
