/*
 * Drives a scroll area and the field in it with made-up sizes and scroll events, to check what the
 * scroll listener reports and when a focused field is scaled to 0. A test that depends on the
 * platform provides its bridge before it calls render, because creating the component fixes the
 * providers.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FakeBridge } from '../../native/testing/fake-bridge';
import { DirectiveSharedDataService } from './directive-shared-data.service';
import { HideCursorDirective } from './hide-cursor.directive';
import { ScrollListener, ScrollReport } from './scroll-listener.directive';

@Component({
  template: `
    <div scrollListener (scrolled)="reports.push($event)">
      <input matInput />
    </div>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [HideCursorDirective, ScrollListener],
})
class ScrolledComponent {
  readonly reports: ScrollReport[] = [];
}

function render() {
  const fixture = TestBed.createComponent(ScrolledComponent);
  document.body.append(fixture.nativeElement);
  fixture.detectChanges();
  const page = fixture.nativeElement as HTMLElement;
  const area = page.querySelector('div')!;
  const field = page.querySelector('input')!;

  /** An area of 100 px that shows part of 300; the field is 20 px high and begins at 50. */
  const scrollTo = (position: number) => {
    // Properties defined on the element itself hide the inherited getters; configurable lets the
    // next call define them again.
    const lay = (element: HTMLElement, values: object) =>
      Object.entries(values).forEach(([name, value]) =>
        Object.defineProperty(element, name, { value, configurable: true }),
      );
    lay(area, { scrollTop: position, scrollHeight: 300, clientHeight: 100 });
    // A field scaled to 0 shrinks to its middle, 50 + 20 / 2 = 60, and has no height left.
    const shrunk = field.style.scale === '0';
    const rect = shrunk ? { top: 60 - position, height: 0 } : { top: 50 - position, height: 20 };
    lay(field, { offsetHeight: 20, getBoundingClientRect: () => rect });
    // Comes last, since the listeners read the sizes during the event.
    area.dispatchEvent(new Event('scroll'));
  };
  return { fixture, field, scrollTo };
}

it('reports where a list was scrolled to', () => {
  const { fixture, scrollTo } = render();
  // The way to the end is 300 - 100 = 200, so 150 is 75 percent. The repeated 150 counts as "up",
  // because only a greater distance is "down".
  for (const position of [150, 150, 200, 0]) scrollTo(position);
  expect(fixture.componentInstance.reports).toEqual([
    { position: 150, topDistance: 75, direction: 'down' },
    { position: 150, topDistance: 75, direction: 'up' },
    { position: 200, topDistance: 100, direction: 'down' },
    { position: 0, topDistance: 0, direction: 'up' },
  ]);
});

describe('the caret of a field that is scrolled out of view', () => {
  it('is hidden on iOS until the field is back or loses the focus', () => {
    TestBed.configureTestingModule({ providers: [new FakeBridge('iOS').provider] });
    const { field, scrollTo } = render();
    const scaleAt = (position: number) => {
      scrollTo(position);
      return field.style.scale;
    };

    expect(scaleAt(90)).toBe('');
    field.dispatchEvent(new Event('focus'));
    // At 69 the field's lower edge is at 50 + 20 - 69 = 1, still in view; at 71 it is at -1. On
    // the way back from 90 the field is measured while shrunk.
    expect([69, 71, 90, 69, 90].map(scaleAt)).toEqual(['', '0', '0', '', '0']);

    field.dispatchEvent(new Event('blur'));
    expect(scaleAt(95)).toBe('');
  });

  it('is forgotten with the form that held it', () => {
    TestBed.configureTestingModule({ providers: [new FakeBridge('iOS').provider] });
    const { field, scrollTo } = render();
    field.dispatchEvent(new Event('focus'));
    // Must come between focus and scroll: the field has the focus, yet scrolling it away no longer
    // shrinks it.
    TestBed.inject(DirectiveSharedDataService).resetData();
    scrollTo(90);
    expect(field.style.scale).toBe('');
  });

  it('stays elsewhere', () => {
    TestBed.configureTestingModule({ providers: [new FakeBridge('Android').provider] });
    const { field, scrollTo } = render();
    field.dispatchEvent(new Event('focus'));
    scrollTo(90);
    expect(field.style.scale).toBe('');
  });
});
