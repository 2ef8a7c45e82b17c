using Game;
using Tarnwick;
using static Fields;

/// <summary>BATTLES of some ROUNDS, in each level in its turn: all over the picture, a click means what is drawn there.</summary>
public sealed class ClickTrial(ITestOutputHelper output)
{
    /// <summary>
    /// The share of what is seen of a kind of thing that has to take its clicks. The rest is its edge, and a door leaves clicks to
    /// whoever stands behind it.
    /// </summary>
    const float enough = 0.95f;

    static readonly string[] levels = [TrainingField, BarracksField, OutpostField, CablewayField, ArchiveField, ReactorField, WaveField];

    readonly Dictionary<(string Shown, string Got), int> counts = [];

    [Fact]
    public void A_click_means_what_is_drawn_there()
    {
        using (var series = new Series())
            foreach (var seed in Setting.Seeds("BATTLES", levels.Length))
                series.Play($"seed {seed}", () => PlayAndLook(levels[seed % levels.Length], seed));
        var kinds = (from pair in counts group (pair.Key.Got, Count: pair.Value) by pair.Key.Shown).ToList();
        foreach (var kind in kinds)
            output.WriteLine($"{kind.Key}, {kind.Sum(one => one.Count)} points: " + string.Join(", ",
                kind.OrderByDescending(one => one.Count).Select(one => $"{100f * one.Count / kind.Sum(one => one.Count):0.0} % {one.Got}")));
        Assert.All(kinds, kind => Assert.InRange(kind.Single(one => one.Got == "itself").Count, enough * kind.Sum(one => one.Count), float.MaxValue));
    }

    /// <summary>At the beginning, and when bodies, piles and crowds lie about.</summary>
    void PlayAndLook(string level, int seed)
    {
        using var run = Begin(level, seed);
        FogOfWarManager.Instance!.Recalculate(revealAll: true);
        run.Frames(3);
        var player = Player(run, isCareful: false);
        var round = 0;
        player.OnRound = () =>
        {
            Raid.Swarm.ForEach(unit => unit.SetHealth(500));
            if (round++ % 2 == 0)
                LookAround(run);
        };
        player.Play(Setting.Of("ROUNDS", 1));
    }

    /// <summary>From some of the swarm, and from some of whom it sees, to all four sides.</summary>
    void LookAround(TestRun run)
    {
        FindInteractableObjects.Instance.Select(null);
        var eye = Camera.Main!.Transform;
        var (home, rotation) = (eye.Position, eye.Rotation);
        var middle = Camera.Main.RayAt(new Vector2(Screen.Width, Screen.Height) / 2).AtHeight(0)!.Value;
        CameraManager.Instance!.enabled = false;
        foreach (var unit in Raid.Swarm.Take(2).Concat(Raid.Garrison.Where(static unit => unit.IsRendererVisible).Take(2)))
            for (var turn = 0; turn < 4; turn++)
            {
                var round = Maths.Yaw(90 * turn);
                (eye.Position, eye.Rotation) = (unit.Transform.Position with { Y = 0 } + Vector3.Transform(home - middle, round), round * rotation);
                run.Frames(2);
                foreach (var (pixel, shown) in new DrawnPicture().Points)
                    Count(shown, WorldTaps.Under(pixel));
            }
        CameraManager.Instance.enabled = true;
    }

    void Count(Component shown, SceneObject? got)
    {
        // Who stands on a tile takes the clicks beside its figure, too.
        var isMeant = got == Meant(shown)
            || shown is Tile tile && got.OrNone()?.Get<Entity>().OrNone()?.CurrentTiles.Contains(tile) == true;
        var pair = (KindOf(shown.Object), isMeant ? "itself" : got.Alive() ? KindOf(got) : "nothing");
        counts[pair] = counts.GetValueOrDefault(pair) + 1;
    }

    /// <summary>Piles are eaten by a walk to their tile, and who hides is reached through his hiding spot.</summary>
    static SceneObject? Meant(Component thing) => thing is not Entity unit ? thing.Object
        : unit.HasLabel("Pile") ? unit.CurrentTile.OrNone()?.Object
        : unit.hidingSpot.OrNone()?.Object.OrNone() ?? unit.Object;

    static string KindOf(SceneObject thing) =>
        thing.Get<Entity>().OrNone() is { } unit ? unit.HasLabel("Pile") ? "pile" : $"{unit.faction}"
        : thing.Get<HidingSpot>().OrNone() is { } spot ? $"{spot.hidingSpotType}"
        : thing.Get<Door>().Alive() ? "door"
        : thing.Get<Tile>().Alive() ? "floor"
        : thing.Name;
}
