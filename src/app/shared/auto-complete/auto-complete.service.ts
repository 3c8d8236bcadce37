/*
 * Sends a search to one of two back ends, chosen by its source: suburbs come from a REST path,
 * funding organisations from a GraphQL query. Both give a plain array, empty when the answer holds
 * no records, and both turn a failure into a rejection of their own form.
 */
import type { HttpErrorResponse } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { ApiService } from '@core/api';
import { RestApiClient } from '@core/rest/rest-api-client';
import { searchFundingOrgsDocument } from './auto-complete.generated';

export enum SearchDataSource {
  SUBURB = 'searchSuburb',
  PARTNER_FUNDING_ORGANISATION = 'searchPartnerFundingOrganisation',
}

export interface Suburb {
  post_code_geo_id: string;
  /** As lists show it: suburb, state and postcode. */
  address: string;
  suburb: string;
  postcode: string;
  state: string;
}

export interface FundingOrganisation {
  businessName: string;
}

/** A record that a search gives. */
export type Found = Suburb | FundingOrganisation;

export interface SearchQuestion {
  searchString: string;
  /**
   * Used for organisations only; when absent, `searchPartnerFundingOrganisation` falls back to
   * 'home_care_package'.
   */
  fundingSourceCode?: string;
}

/** Finds suburbs and funding organisations by part of their name. */
@Service()
export class AutoCompleteService extends RestApiClient {
  private readonly api = inject(ApiService);

  async search(source: SearchDataSource, { searchString, fundingSourceCode }: SearchQuestion): Promise<Found[]> {
    if (source === SearchDataSource.SUBURB) return this.searchSuburb(searchString);
    if (source === SearchDataSource.PARTNER_FUNDING_ORGANISATION) {
      return this.searchPartnerFundingOrganisation(searchString, fundingSourceCode);
    }
    throw new Error('Search Data Source not implemented.');
  }

  async searchSuburb(text: string): Promise<Suburb[]> {
    try {
      // Encoding keeps the text one segment of the path: "a/b" becomes "a%2Fb".
      const url = `${this.apiUrl()}/search/suburb_search/${encodeURIComponent(text)}`;
      return (await this.apiCall<Suburb[]>('GET', url)).body ?? [];
    } catch (failure) {
      // Rejects with the body of the server's answer, not with the HttpErrorResponse around it. A
      // null or absent body gives the fixed text.
      throw (failure as HttpErrorResponse).error ?? 'Could not fetch locations, please retry later.';
    }
  }

  async searchPartnerFundingOrganisation(
    query: string,
    fundingSourceCode = 'home_care_package',
  ): Promise<FundingOrganisation[]> {
    // The catch is on the query alone and replaces any reason with undefined, so callers have to
    // bring their own message.
    const answer = await this.api.gqlQuery(searchFundingOrgsDocument, { fundingSourceCode, query }).catch(() => {
      throw undefined;
    });
    return answer.searchFundingOrgs?.nodes ?? [];
  }
}
