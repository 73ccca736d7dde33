import type { ChartDataset } from 'chart.js';
import { record, rows, text } from '../../core/request/answer';

const KINDS = { Line: 'line', Bar: 'bar', Pie: 'pie' } as const;

export interface ReportChart {
  type: (typeof KINDS)[keyof typeof KINDS];
  header: string;
  /** Of several lines where they are lists. */
  labels: unknown[];
  /** As the server prepares them, colours included. */
  datasets: ChartDataset<'line' | 'bar' | 'pie', number[]>[];
  /** A screen of the app. */
  reportLink: string;
}

/** Charts of a kind that this version can't draw are left out. */
export function chartsFrom(data: unknown): ReportChart[] {
  return rows(data).flatMap(({ type, graphData }) => {
    const kind = Object.entries(KINDS).find(([name]) => name === type)?.[1];
    const { header, labels, datasets, reportLink } = record(graphData);
    if (!kind) return [];
    return {
      type: kind,
      header: text(header),
      labels: Array.isArray(labels) ? labels : [],
      datasets: rows(datasets).filter(({ data }) => Array.isArray(data)) as unknown as ReportChart['datasets'],
      reportLink: text(reportLink),
    };
  });
}
