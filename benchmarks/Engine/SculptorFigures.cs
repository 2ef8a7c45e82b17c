/// <summary>What a player waits for when a creature is shown for the first time.</summary>
static class SculptorFigures
{
    public static IEnumerable<Figure> Figures
    {
        get
        {
            var crawler = new Engine.Figure(Content.Read("models/Grunt"));
            yield return new("sculpt the crawler", TimeSpan.FromMilliseconds(40), () => crawler.Sculpt());
            yield return new("read a kept figure", TimeSpan.FromMilliseconds(5), () => crawler.Kept());
        }
    }
}
