/// <summary>Lifts the fog from the rooms' tiles under its box colliders.</summary>
public sealed class FogRevealArea : GameBehaviour
{
    [GameSave] public bool revealing;
    [GameSave] public float remainingTime;

    /// <summary>The area is switched on by itself.</summary>
    public bool revealOnEnable;

    /// <summary>Its boxes go along with a unit.</summary>
    public bool followEntity;

    /// <summary>The unit with which the boxes go along; unless set, the one above the area.</summary>
    public Entity? entityToFollow;

    readonly List<TileFogOfWar> tiles = [];
    readonly Listening listening = new();

    /// <summary>The areas that are switched on.</summary>
    public static List<FogRevealArea> Areas { get; } = [];

    protected override void OnCreate()
    {
        base.OnCreate();
        Areas.Clear();
        if (followEntity && (entityToFollow = entityToFollow.OrNone() ?? Above<Entity>()).Alive())
            listening.Add(entityToFollow!.events.onReachTile, (_, _) => MoveBoxes());
    }

    protected override void OnEnable()
    {
        if (revealOnEnable)
            Join();
    }

    protected override void OnStep()
    {
        if (remainingTime > 0)
            remainingTime -= Time.Step;
    }

    protected override void OnDestroy() => listening.End();

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        FindTiles();
        Get<FollowTargetCustom>().OrNone()?.UpdateTransform();
        MoveBoxes();
        if (revealing)
            SwitchOn(remainingTime);
    }

    /// <param name="time">Seconds after which it goes off again; 0 for never.</param>
    public void SwitchOn(float time = 0)
    {
        remainingTime = time;
        Join();
        if (time > 0)
            After(time, SwitchOff);
    }

    /// <summary>Switches the area off. What it has shown stays known.</summary>
    public void SwitchOff()
    {
        Areas.Remove(this);
        FogOfWarManager.Instance.OrNone()?.Recalculate();
        revealing = false;
    }

    /// <summary>Shows the area's tiles, as its part in a recalculation of the fog.</summary>
    internal void Reveal()
    {
        revealing = true;
        if (Object.Active)
            foreach (var tile in tiles)
                if (tile.Alive())
                    FogOfWarManager.Instance!.Uncover(tile);
    }

    void Join()
    {
        FindTiles();
        if (!Areas.Contains(this))
            Areas.Add(this);
        FogOfWarManager.Instance.OrNone()?.Recalculate();
    }

    void MoveBoxes()
    {
        if (!entityToFollow.Alive())
            return;
        foreach (var box in AllBelow<BoxCollider>())
            box.Transform.Position = entityToFollow.Transform.Position;
        FindTiles();
    }

    void FindTiles()
    {
        if (Grid.Instance.OrNone() is not { } grid)
            return;
        tiles.Clear();
        foreach (var box in AllBelow<BoxCollider>())
        {
            var (low, high) = new Bounds(box.Centre - box.Size / 2, box.Centre + box.Size / 2).Under(box.Transform.Matrix);
            for (var x = MathF.Ceiling(low.X); x <= high.X; x++)
                for (var z = MathF.Ceiling(low.Z); z <= high.Z; z++)
                    if (grid.GetGridObject<TileFogOfWar>(new Vector3(x, 0, z)).OrNone() is { tile.InRoom: true } tile)
                        tiles.Add(tile);
        }
    }
}
