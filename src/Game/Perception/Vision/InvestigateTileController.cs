/// <summary>Passes a unit's sightings on to its memory, and shows the player which tile it will search next.</summary>
public sealed class InvestigateTileController : GameBehaviour
{
    static SceneObject? folder;

    /// <summary>Heard where the marker appears.</summary>
    public AudioLibrary? investigateLib;

    readonly Listening listening = new();
    Entity? user;

    /// <summary>Where the marker is meant to be; none while there is nothing to search.</summary>
    Tile? tile;

    /// <summary>None in a level that brings no template of it.</summary>
    public GridObject? marker { get; private set; }

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if (user.Alive() || (user = Above<Entity>(inactive: true)).OrNone()?.unit.OrNone() is not { } memory)
            return;
        var events = user!.events;
        listening.Add(events.onEnterVision, OnEntitySeen);
        listening.Add(events.onMoveInsideVision, OnEntitySeen);
        listening.Add(events.onExitVision, OnEntityLeave);
        listening.Add(memory.onInvestigateTileChanged, UpdateMarker);
        listening.Add(events.onDeath, UpdateMarker);
        listening.Add(events.onExile, UpdateMarker);
        // A load tells nobody whom the unit has in view, and its first look may find others than the next.
        listening.GameStart(UpdateMarker);
        MakeMarker();
        UpdateMarker();
    }

    protected override void OnDestroy()
    {
        listening.End();
        marker.OrNone()?.Object.Destroy();
    }

    void MakeMarker()
    {
        if (Prefabs.Instance.OrNone()?.investigateTilePrefab.OrNone() is not { } template)
            return;
        if (!folder.Alive())
            folder = new("InvestigateTileControllers") { Tag = "NoSave" };
        var made = template.Copy(Vector3.Zero, Quaternion.Identity, folder);
        // What has never been active isn't told of its end, and would stay in its cell.
        marker = made.Add<GridObject>();
        made.SetActive(false);
    }

    void OnEntitySeen(Entity seen)
    {
        var memory = user!.unit!;
        var isNews = !memory.corpsesSeen.Contains(seen)
            || (seen.HasLabel("Remains") ? !memory.remainsSeen.Contains(seen) : seen.IsAlive);
        if (!isNews || !user.IsMyEnemy(seen, true))
            return;
        memory.EntityEnteredVision(seen, seen.CurrentTile);
        UpdateMarker();
    }

    void OnEntityLeave(Entity lost)
    {
        if (user!.faction == Faction.Alien || !lost.Alive() || !lost.IsAlive || !user.IsMyEnemy(lost, true))
            return;
        user.unit!.EntityLeftVision(lost, lost.CurrentTile);
        UpdateMarker();
    }

    void UpdateMarker()
    {
        if (!user.Alive() || !user.Object.Active || !marker.Alive())
            return;
        var due = TileToShow(user).OrNone() is { InRoom: true } found ? found : null;
        if (due == tile)
            return;
        tile = due;
        if (!tile.Alive())
        {
            marker.Object.SetActive(false);
        }
        else
        {
            marker.SetPosition(tile.Transform.Position);
            Run(Appear(marker));
        }
    }

    static Tile? TileToShow(Entity user)
    {
        if (!user.IsAlive || user.vision.OrNone() is { EnemiesInVision.Count: > 0 })
            return null;
        var memory = user.unit!;
        return memory.showLastEnemyTile && memory.LastAlienTile.Alive() ? memory.LastAlienTile
            : memory.showInvestigateTile ? memory.TileToInvestigate
            : null;
    }

    /// <summary>One marker is enough for a tile: this one waits until another's has gone.</summary>
    IEnumerator Appear(GridObject shown)
    {
        for (var isTaken = true; isTaken;)
        {
            if (!tile.Alive())
                yield break;
            isTaken = tile.gridObject.GetRelativeGridObjectWithComponent<InvestigateTile>(
                test: other => other.Object.Active && other.Object != shown.Object).Alive();
            yield return null;
        }
        // An enemy may have come into view in this very frame.
        if (!tile.Alive())
            yield break;
        shown.Object.SetActive(true);
        investigateLib.OrNone()?.PlayWithEffects(shown.Transform.Position);
    }
}
