import type { CodegenConfig } from '@graphql-codegen/cli';

const scalars = {
  ID: 'string',
  Date: 'string',
  DateTime: 'string',
  ISO8601DateTime: 'string',
  JSON: 'unknown',
  Cents: '@core/util/money#Cents',
  Dollars: '@core/util/money#Dollars',
};

/** Writes the types and the text of each .graphql document beside it, checked against the back end's contract. */
const config: CodegenConfig = {
  schema: 'sandbox/*/*.graphql',
  documents: 'src/**/*.graphql',
  generates: {
    'src/app/core/api/schema.generated.ts': {
      plugins: ['typescript'],
      config: {
        onlyOperationTypes: true,
        enumsAsTypes: true,
        scalars,
        // Operations of two files may share a name on the wire. Each file is checked below.
        skipDocumentsValidation: true,
      },
    },
    'src/': {
      preset: 'near-operation-file',
      presetConfig: { extension: '.generated.ts', baseTypesPath: 'app/core/api/schema.generated.ts' },
      plugins: ['./tools/document-texts.js'],
      config: { useTypeImports: true, scalars },
    },
  },
};
export default config;
