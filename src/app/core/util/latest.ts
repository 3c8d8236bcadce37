/**
 * Newer questions drop the answers of older ones: `ask` gives undefined for an answer that nobody waits for any more,
 * and a failure of an overtaken question is dropped like its answer.
 */
export class Latest {
  private run = 0;

  async ask<Answer>(question: () => Promise<Answer>): Promise<Answer | undefined> {
    const run = ++this.run;
    try {
      const answer = await question();
      return run === this.run ? answer : undefined;
    } catch (failure) {
      if (run === this.run) throw failure;
      return undefined;
    }
  }

  /** Drops the answer that is still under way. */
  drop(): void {
    this.run++;
  }
}
