using QUON.Utils;
using Tarnwick;

/// <summary>What a player needs to select and point in a drawn level without fog, and what he is shown for it.</summary>
sealed class Pointing
{
    readonly DamagePreviewUI damage;

    public Pointing()
    {
        foreach (var tile in Grid.Instance.GetAllGridObjectsWithComponent<Tile>())
            tile.tileFOW.fowState = TileVisibilityState.Visible;
        Arena.Turn(TurnManager.TurnType.Alien);
        var managers = new SceneObject("Pointing");
        managers.SetActive(false);
        Taps = managers.Add<FindInteractableObjects>();
        managers.Add<PathPrediction>();
        managers.Add<TileHighlightPlayer>().worldCrosshairTemplate = Templates.Get("marks/Crosshair");
        managers.Add<HearingSystem>().soundRanges = [.. Enum.GetValues<HearingSystem.SoundRangeEnum>().Select(range =>
            new HearingSystem.SoundRange { soundRangeEnum = range, soundRange = 2, template = Templates.Get("marks/Sound2") })];
        managers.Add<HUD>().damagePreview = damage = managers.Add<DamagePreviewUI>();
        damage.uiParent = new("Damage");
        damage.previewText = damage.uiParent.Add<Label>();
        Marks = managers.Add<DefaultPrefabs>();
        Marks.TileLine = Pooled<TileEffects>("marks/PathLine");
        Marks.TilePoint = Pooled<TileEffects>("marks/PathPoint");
        Marks.TileEndMark = Pooled<TileEffects>("marks/PathEnd");
        Marks.TileTarget = Pooled<TileEffects>("marks/Target");
        Marks.apCounter = Pooled<APCounter>("marks/PointsLeft");
        managers.SetActive(true);
    }

    public FindInteractableObjects Taps { get; }
    public DefaultPrefabs Marks { get; }

    /// <summary>The number over a target.</summary>
    public string? Damage => damage.uiParent!.Active ? damage.previewText!.Text : null;

    /// <summary>Where the points of paths lie; likewise the other marks.</summary>
    public string Path => Places(ObjectPool.GetSpawned(Marks.TilePoint!.Object));
    public string Markers => Places(ObjectPool.GetSpawned(Marks.TileTarget!.Object));
    public static string Crosshair => Places(Scenes.All<WorldCrosshair>().Select(mark => mark.highlightedGO!));
    public static string Sounds => Places(Scenes.All<HighlightUnitsPreview>().Select(sound => sound.Object));

    /// <summary>The tiles that an area on the floor covers, such as "Move Area".</summary>
    public static IEnumerable<string> Area(string name) => Scenes.All<SpriteRenderer>()
        .Where(piece => piece.Object.Active && piece.Object.AllAbove<Transform>()[^1].Name.EndsWith(name))
        .Select(piece => $"{piece.Transform.Position.X:0},{piece.Transform.Position.Z:0}").Order();

    /// <summary>What a unit needs to be commanded and pointed at.</summary>
    public static void Equip(SceneObject unit)
    {
        unit.Add<EntityAbilities>().isLoaded = true;
        unit.Add<EntityCommands>().isControllable = true;
        unit.Add<HighlighterController>();
        unit.Add<UIInfo>();
        unit.Add<AttackPreview>();
    }

    static string Places(IEnumerable<SceneObject> marks) =>
        string.Join(' ', marks.Select(mark => $"{mark.Transform.Position.X},{mark.Transform.Position.Z}").Order());

    static T Pooled<T>(string address) where T : Component
    {
        var template = Templates.Get(address)!;
        template.CreatePool();
        return template.Get<T>()!;
    }
}
