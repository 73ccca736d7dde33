import { Data } from '@angular/router';

/** What the employee shell's header shows on a route; what a route doesn't name is off. */
export interface RouteHeaderData {
  /** Empty: the shell shows the page title that the previous screen handed on. */
  title: string;
  header: boolean;
  menu?: boolean;
  bell?: boolean;
  arrow_back?: boolean;
  close?: boolean;
  vertLine?: boolean;
}

export function isEmployeeRoute(data: Data): data is RouteHeaderData {
  return 'header' in data;
}
