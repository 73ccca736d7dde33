import { Standing } from './rule-hooks';

/** What lists and services need of the rules around them. */
export interface FollowingRules {
  /** Makes a change that is not the user's own. Each field that it empties takes along what had followed from it. */
  follow<Result>(change: () => Result, standing?: Standing): Result;
  getLov(id: string, standing?: Standing): void;
  parseOptionDesc(id: string): void;
  lockAll(standing?: Standing): void;
  applyAll(standing?: Standing): void;
  applyOwn(ids: readonly string[], standing: Standing): void;
  loadList(id: string, standing: Standing): void;
}
