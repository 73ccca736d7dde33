import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { P2BreadcrumbService } from './p2-breadcrumb.service';

@Component({ template: '', changeDetection: ChangeDetectionStrategy.OnPush })
class Screen {}

const LABELS = { pavex: 'Home', 'p2-payment': 'Make Payment', 'p2-dashboard': 'Dashboard', ui: undefined };

describe('the breadcrumb trail', () => {
  beforeEach(() => {
    sessionStorage.clear();
    TestBed.configureTestingModule({
      providers: [
        provideRouter(Object.entries(LABELS).map(([path, label]) => ({ path, component: Screen, data: { label } }))),
      ],
    });
  });

  /** The trail after these addresses, each with the state handed on; the current crumb in brackets. */
  it.each<[string, [address: string, data?: unknown][], string[]]>([
    ['holds a screen once', [['/p2-payment'], ['/pavex'], ['/p2-payment']], ['Home', '[Make Payment]']],
    ['takes the label handed on', [['/ui?id=a', 'GRN Status']], ['Home', '[GRN Status]']],
    ['takes the label of a record', [['/ui?id=a', { routeLabel: 'Reports' }]], ['Home', '[Reports]']],
    ['takes no record without a label', [['/ui?id=a', { other: 1 }]], ['Home']],
    ['takes no label with a "#"', [['/ui?id=a', 'Row #1']], ['Home']],
    ['leaves unlabelled screens out', [['/ui?id=a']], ['[Home]']],
    ['leaves module pages to the dashboard', [['/p2-dashboard?moduleName=A%20B']], ['Home']],
  ])('%s', async (_, visits, expected) => {
    const trail = TestBed.inject(P2BreadcrumbService);
    for (const [address, data] of visits) await TestBed.inject(Router).navigateByUrl(address, { state: { data } });

    const crumbs = trail.breadcrumbItems().map(({ label, isActive }) => (isActive ? `[${label}]` : label));
    expect(crumbs).toEqual(expected);
  });

  it('survives a reload', async () => {
    const kept = [{ url: '/p2-faq', label: 'FAQ', isActive: true }];
    sessionStorage.setItem('breadcrumbItems', JSON.stringify(kept));
    expect(TestBed.inject(P2BreadcrumbService).breadcrumbItems()).toEqual(kept);
  });
});
