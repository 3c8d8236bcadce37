import type { GqlDocument } from './api.service';

export interface EnumValue {
  /** What requests carry. */
  name: string;
  /** What people read. */
  description: string;
}

interface EnumType {
  __type: { name: string; enumValues: EnumValue[] } | null;
}

/** The values of one of the back end's enumerations, for lists to choose from. */
export const enumValuesDocument =
  'query enumValues($name:String!){__type(name:$name){name enumValues{name description}}}' as GqlDocument<
    EnumType,
    { name: string }
  >;
