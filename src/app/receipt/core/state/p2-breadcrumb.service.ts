import { Injectable, inject, signal } from '@angular/core';
import { NavigationEnd, Router, RouterStateSnapshot, RoutesRecognized } from '@angular/router';
import { BreadcrumbItem, p2Session } from './storage-keys';

/** The labelled screens that the user has opened in this session, the current one marked. It follows the router. */
@Injectable({ providedIn: 'root' })
export class P2BreadcrumbService {
  private readonly router = inject(Router);

  readonly breadcrumbItems = signal<readonly BreadcrumbItem[]>(
    p2Session.get('breadcrumbItems') ?? [{ url: '', label: 'Home', isActive: true }],
  );

  constructor() {
    // The first screen may have been recognised before anybody needed the trail.
    this.visitRoute(this.router.routerState.snapshot, this.router.url);
    this.router.events.subscribe((event) => {
      if (event instanceof RoutesRecognized) this.visitRoute(event.state, event.urlAfterRedirects);
      if (event instanceof NavigationEnd) {
        const data: unknown = this.router.currentNavigation()?.extras.state?.['data'];
        if (data) this.visit((data as { routeLabel?: unknown }).routeLabel ?? data, event.urlAfterRedirects);
      }
    });
  }

  /** Adds a screen that no route labels. A label stands in the trail once. */
  pushBreadcrumbEntry(entry: BreadcrumbItem): void {
    const { label } = entry;
    if (typeof label !== 'string' || label.includes('#') || this.holds(label)) return;
    this.breadcrumbItems.update((items) => [...items, entry]);
    this.store();
  }

  markCurrent(label: unknown): void {
    this.breadcrumbItems.update((items) => items.map((item) => ({ ...item, isActive: item.label === label })));
    this.store();
  }

  /** Puts back what a sign-out took, for who goes on where he was. */
  restore(items: readonly BreadcrumbItem[]): void {
    this.breadcrumbItems.set(items);
    this.store();
  }

  private visitRoute({ root }: RouterStateSnapshot, url: string): void {
    const label: unknown = root.firstChild?.data['label'];
    if (label) this.visit(label, url);
  }

  private visit(label: unknown, url: string): void {
    this.markCurrent(label);
    // A module page inside the dashboard labels itself.
    const isModulePage = label === 'Dashboard' && url.includes('%20');
    if (!isModulePage) this.pushBreadcrumbEntry({ url, label: label as string, isActive: true });
  }

  private holds(label: string): boolean {
    return this.breadcrumbItems().some((item) => item.label === label);
  }

  private store(): void {
    p2Session.set('breadcrumbItems', [...this.breadcrumbItems()]);
  }
}
