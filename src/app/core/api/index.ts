export { answered, bodyOf } from './answered';
export { ApiService, type GqlDocument, type PostOptions, type RequestOptions } from './api.service';
export {
  describeFailure,
  getGraphQlError,
  type GraphQlError,
  GraphQlErrorCode,
  graphQlErrorsOf,
  type GraphQlFailure,
  hasGraphQlErrorCode,
  isNotFound,
  isRequestEnded,
  reasonIn,
  refusalWords,
  RequestEndedError,
} from './graphql-errors';
export { isLost } from './lost';
export { type EnumValue, enumValuesDocument } from './enum-values';
export type { Flat } from './flat';
export type { RestErrors } from './rest-errors';
