/// <summary>What everybody waits for who changes a file.</summary>
static class ContentFigures
{
    public static IEnumerable<Figure> Figures { get; } =
    [
        new("check all content", TimeSpan.FromSeconds(1), Content.Check, () =>
        {
            Loop.Start(seed: 1);
            Content.Folder = Content.Folder;
        }),
    ];
}
