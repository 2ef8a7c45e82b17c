/// <summary>What the loop itself costs when a thousand things step and wait.</summary>
static class FrameFigures
{
    class Counter : Component
    {
        int steps;

        protected internal override void OnStep() => steps++;

        public IEnumerator Count()
        {
            // Never ends, so the number of waiting routines stays the same in all frames.
            while (true)
            {
                steps++;
                yield return null;
            }
        }
    }

    public static IEnumerable<Figure> Figures
    {
        get
        {
            // The set-up is called before each run, but the level must be filled just once. The
            // flag outlives the calls because the lambda captures it.
            var isReady = false;
            yield return new("a frame: 1,000 objects with 4 stepping components, 1,000 routines", TimeSpan.FromMicroseconds(50),
                () => Loop.Frame(1 / 60f),
                () =>
                {
                    if (isReady)
                        return;
                    isReady = true;
                    Fill();
                    // Tiered compilation replaces the loop's code only after many calls and a while.
                    for (var i = 0; i < 3000; i++)
                        Loop.Frame(1 / 60f);
                }) { Runs = 1001, MayAllocate = false };
        }
    }

    static void Fill()
    {
        Loop.Start(seed: 1);
        for (var i = 0; i < 1000; i++)
        {
            var thing = new SceneObject("Thing");
            for (var c = 0; c < 4; c++)
                thing.Add<Counter>();
            // Get yields one of the four counters, so each object has a single routine: a frame
            // makes 4,000 calls of OnStep and resumes 1,000 routines.
            var counter = thing.Get<Counter>()!;
            counter.Run(counter.Count());
        }
    }
}
