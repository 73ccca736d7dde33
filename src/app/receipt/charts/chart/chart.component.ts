/*
 * Draws a ReportChart on a canvas with Chart.js. The drawing runs as an effect after rendering, so
 * the canvas exists by then, and it runs again when the chart input changes.
 */
import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  afterRenderEffect,
  input,
  output,
  viewChild,
} from '@angular/core';
import {
  ArcElement,
  BarController,
  BarElement,
  CategoryScale,
  Chart,
  ChartOptions,
  Colors,
  Legend,
  LineController,
  LineElement,
  LinearScale,
  PieController,
  PointElement,
  Tooltip,
} from 'chart.js';
import { ReportChart } from '../report-chart';

// Chart.js knows only the parts registered with it, and creating a chart of another type throws. A
// new type needs its controller, elements and scales here.
Chart.register(BarController, LineController, PieController);
Chart.register(ArcElement, BarElement, LineElement, PointElement);
Chart.register(CategoryScale, Colors, Legend, LinearScale, Tooltip);

/**
 * For charts with axes; a pie has no y scale to carry the title.
 */
const IN_CRORES: ChartOptions = { scales: { y: { title: { display: true, text: 'Amount in Crores' } } } };

/** One chart. Whoever can't see it finds its figures inside as a table. */
@Component({
  selector: 'app-chart',
  templateUrl: './chart.component.html',
  styleUrl: './chart.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChartComponent {
  readonly chart = input.required<ReportChart>();
  /** Its report is wanted. */
  readonly opened = output();

  private readonly canvas = viewChild.required<ElementRef<HTMLCanvasElement>>('canvas');

  constructor() {
    afterRenderEffect((onCleanup) => {
      const { type, labels, datasets } = this.chart();
      const chart = new Chart(this.canvas().nativeElement, {
        type,
        data: { labels, datasets },
        options: {
          maintainAspectRatio: false,
          ...(type === 'pie' ? {} : IN_CRORES),
          ...(matchMedia('(prefers-reduced-motion: reduce)').matches ? { animation: false } : {}),
        },
      });
      // Runs before each redraw and when the component goes. Chart.js refuses a canvas that
      // another chart still holds.
      onCleanup(() => chart.destroy());
    });
  }
}
