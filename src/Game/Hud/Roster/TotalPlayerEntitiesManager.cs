using UI.Battle;

/// <summary>Keeps the roster: a card for each of the player's aliens, and their number.</summary>
public sealed class TotalPlayerEntitiesManager : HudPiece
{
    static TotalPlayerEntitiesManager? tp;

    /// <summary>Holds the cards.</summary>
    public ListUpdated PlayerEntitiesScrollHUD = null!;

    /// <summary>Shuts the roster when a turn ends.</summary>
    public SliderAnimation _scrollAnimation = null!;

    readonly List<Entity> _playerEntities = [];
    Entity? selectedEntity;

    /// <summary>None outside a battle.</summary>
    public static TotalPlayerEntitiesManager? TP => tp;

    public ClampedInt aliveCount { get; } = new() { max = { baseValue = 100 } };

    protected override void OnCreate()
    {
        TheOne.FirstWinsOthersRest(ref tp, this);
        On.GameStart(Initialize);
    }

    void Initialize()
    {
        _playerEntities.AddRange(LifeformManager.Instance.AlienCharacterEntities.Where(static alien => alien.IsAlive));
        On.Add(Bus.onEntitySpawned, Join);
        On.Add(Bus.onEntityRevived, Join);
        On.Add(Bus.onEntityDeath, Leave);
        On.Add(Bus.onEntityConsumed, Leave);
        On.Add(Bus.onEntityExiled, Leave);
        On.Add(Bus.onEntityTransformed, OnTransformed);
        On.TurnEnd(_ => _scrollAnimation.SetAnimatorState(false));
        PlayerEntitiesScrollHUD.Items = _playerEntities;
        Count();
    }

    void Count() => aliveCount.data.Value = _playerEntities.Count;

    // Only its own card is made or removed: the others stay as they are.
    void Join(Entity unit)
    {
        if (unit.faction != Faction.Alien || !unit.labels.Contains("Alien") || unit.HasLabel("Pile")
            || _playerEntities.Contains(unit))
            return;
        _playerEntities.Add(unit);
        PlayerEntitiesScrollHUD.Prefab!.Object.Copy(PlayerEntitiesScrollHUD.Object).Get<Icon>()!.Data = unit;
        Count();
    }

    void Leave(Entity unit)
    {
        if (!_playerEntities.Remove(unit))
            return;
        PlayerEntitiesScrollHUD.AllBelow<Icon>(inactive: true).Find(card => unit.Equals(card.Data)).OrNone()?.Object.DestroyNow();
        Count();
    }

    void OnTransformed(Entity old, Entity unit)
    {
        Leave(old);
        if (!_playerEntities.Contains(unit))
            return;
        CycleUnitsButton.Visit(unit);
        // The new unit sets itself up in its first frame, and the old one's going may clear the selection.
        Run(SelectAgain(unit));
    }

    static IEnumerator SelectAgain(Entity unit)
    {
        yield return Wait.FrameEnd;
        if (unit.Alive() && unit.IsAlive && TurnManager.IsPlayersTurn)
            FindInteractableObjects.Instance.Select(unit.Object);
    }

    /// <summary>
    /// Selects the next alien for a swipe to the right or for none, and the one before for a swipe to the left.
    /// </summary>
    public void ChangeEntityOnSwipe(Vector2 direction)
    {
        if (MathF.Abs(direction.X) > 1 || _playerEntities.Count < 2)
            return;
        if (FindInteractableObjects.Instance.Selectable.Alive())
            selectedEntity = FindInteractableObjects.SelectedUnit;
        var at = _playerEntities.IndexOf(selectedEntity!);
        var step = direction.X >= 0 ? 1 : _playerEntities.Count - 1;
        CycleUnitsButton.Visit(_playerEntities[at < 0 ? 0 : (at + step) % _playerEntities.Count]);
    }
}
