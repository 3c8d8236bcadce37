/*
 * Checks what the service sends and how it answers or rejects. Suburb searches run through
 * Angular's HTTP testing backend, where each test plays the server with `flush`; organisation
 * searches go to a mocked `gqlQuery`. The last test covers a source that is neither.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { ApiService } from '@core/api';
import { BrowserPhone } from '@core/device/browser-phone';
import { Phone } from '@core/device/phone';
import { AuthService } from '@core/session';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { AutoCompleteService, SearchDataSource } from './auto-complete.service';

describe('AutoCompleteService', () => {
  const api = { gqlQuery: vi.fn() };
  let http: HttpTestingController;
  let service: AutoCompleteService;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: Phone, useClass: BrowserPhone },
        { provide: AuthService, useValue: { getUser: () => null } },
        { provide: ApiService, useValue: api },
      ],
    });
    http = TestBed.inject(HttpTestingController);
    service = TestBed.inject(AutoCompleteService);
  });

  // Hands back the promise unawaited, since it can't settle until the test flushes the request.
  // `expectOne` throws unless exactly one GET is open at that moment, so the request has to leave
  // without delay.
  const searchSuburb = (searchString: string) => {
    const answer = service.search(SearchDataSource.SUBURB, { searchString });
    return { answer, request: http.expectOne(({ method }) => method === 'GET') };
  };

  it('sends the text of a suburb search as one piece of the path', async () => {
    const { answer, request } = searchSuburb('St Kilda/3182 ');
    // The slash becomes %2F and so doesn't split the path, and the trailing space is kept as %20.
    // The `.json` isn't part of the url that `searchSuburb` builds.
    expect(request.request.url).toMatch(/\/search\/suburb_search\/St%20Kilda%2F3182%20\.json$/);
    request.flush([{ suburb: 'St Kilda' }]);
    expect(await answer).toEqual([{ suburb: 'St Kilda' }]);
  });

  it('rejects a failed suburb search with the reason of the server, else with one of its own', async () => {
    const refused = searchSuburb('2000');
    // The flushed body becomes the `error` of the HttpErrorResponse, and that alone is what the
    // caller gets.
    refused.request.flush({ errors: ['no'] }, { status: 422, statusText: 'Unprocessable' });
    await expect(refused.answer).rejects.toEqual({ errors: ['no'] });
    const ended = searchSuburb('2000');
    // A null body leaves no reason to pass on, so the service's own text takes its place.
    ended.request.flush(null, { status: 500, statusText: 'Server error' });
    await expect(ended.answer).rejects.toBe('Could not fetch locations, please retry later.');
  });

  it('asks for the organisations of home care packages, unless another source is named', async () => {
    api.gqlQuery.mockResolvedValue({ searchFundingOrgs: { nodes: [{ businessName: 'Banksia' }] } });
    const source = SearchDataSource.PARTNER_FUNDING_ORGANISATION;
    expect(await service.search(source, { searchString: 'b' })).toEqual([{ businessName: 'Banksia' }]);
    await service.search(source, { searchString: 'b', fundingSourceCode: 'ndis_plan_managed' });
    // Skips the first argument, the query document, and compares the variables of both calls in
    // order.
    expect(api.gqlQuery.mock.calls.map(([, variables]) => variables)).toEqual([
      { fundingSourceCode: 'home_care_package', query: 'b' },
      { fundingSourceCode: 'ndis_plan_managed', query: 'b' },
    ]);
    api.gqlQuery.mockRejectedValue([{ message: 'no' }]);
    // The reason from the server is dropped: the promise rejects with undefined.
    await expect(service.search(source, { searchString: 'b' })).rejects.toBeUndefined();
  });

  it('refuses any other source', async () => {
    // The cast gets a value past the enum's type. As `search` is async, the error arrives as a
    // rejection and isn't thrown at the call.
    const answer = service.search('streets' as SearchDataSource, { searchString: 'a' });
    await expect(answer).rejects.toThrow('Search Data Source not implemented.');
  });
});
