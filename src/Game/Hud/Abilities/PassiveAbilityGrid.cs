using Game.Abilities;

/// <summary>
/// An icon for all that works on the selected unit by itself: its nature first, then what helps it, then what harms it.
/// </summary>
public sealed class PassiveAbilityGrid : HudPiece
{
    const int columnHeight = 6;

    static PassiveAbilityGrid? instance;

    /// <summary>One icon's template.</summary>
    public PassiveAbilityNode passiveNodePrefab = null!;

    /// <summary>The most icons that are shown.</summary>
    public int nodeLimit = 18;

    /// <summary>The icons stand below this object.</summary>
    public SceneObject nodeParent = null!;

    readonly List<PassiveAbilityNode> pooledNodes = [];
    Entity? shown;

    /// <summary>None in a battle without one.</summary>
    public static PassiveAbilityGrid? Instance => instance;

    /// <summary>The icons that are shown, in their order on the screen.</summary>
    public List<PassiveAbilityNode> ActiveNodes { get; } = [];

    /// <summary>A controller steps through the icons.</summary>
    public bool IsGridActive { get; private set; }

    public bool AllowGridUse => ActiveNodes.Count > 0 && !AbilityUse.IsPicking
        && AbilityBar.Instance.OrNone() is not { AbilityBarActive: true };

    protected override void OnCreate()
    {
        if (!TheOne.FirstWinsOthersRest(ref instance, this))
        {
            Destroy();
            return;
        }
        while (pooledNodes.Count < nodeLimit)
            pooledNodes.Add(passiveNodePrefab.Object.Copy(nodeParent).Get<PassiveAbilityNode>()!);
        Show([]);
        var news = GlobalEventsManager.Instance;
        On.Add(news.onEntitySelected, UpdatePassives);
        On.Add(news.onEntityDeselected, _ => ClearPassives());
        On.Add(news.onAbilityActivate, (_, _, user) => UpdatePassives(user));
        // What has run out says nothing when it goes.
        On.Add(BattlePulse.Instance.OnChange, () => UpdatePassives(shown));
        On.Pause(EndPassiveNavigation);
        On.DeviceChange(device =>
        {
            if (device != Device.Controller)
                EndPassiveNavigation();
        });
    }

    public void UpdatePassives(Entity? entity)
    {
        if (entity.OrNone()?.uiInfo.OrNone() is not { isSelected: true })
            return;
        shown = entity;
        Show([.. (entity!.abilities.OrNone()?.Instances ?? []).Where(static ability => ability.ShouldDisplayInPassives)
            .Take(nodeLimit)
            .OrderByDescending(static ability => !ability.IsBuff && !ability.IsDebuff)
            .ThenByDescending(static ability => ability.IsBuff)
            .ThenByDescending(static ability => ability.HighestTurnsRemaining)
            .ThenByDescending(static ability => ability.DisplayName)]);
    }

    public void ClearPassives()
    {
        shown = null;
        Show([]);
        EndPassiveNavigation();
    }

    void Show(List<Ability> abilities)
    {
        ActiveNodes.Clear();
        for (var i = 0; i < pooledNodes.Count; i++)
        {
            pooledNodes[i].DisplayNode(abilities.GetSafe(i));
            if (i >= abilities.Count)
                continue;
            ActiveNodes.Add(pooledNodes[i]);
            pooledNodes[i].Button.Up = pooledNodes[(i + 1) % abilities.Count].Button;
            pooledNodes[i].Button.Down = pooledNodes[(i + abilities.Count - 1) % abilities.Count].Button;
        }
    }

    protected override void OnStep()
    {
        if (!AllowGridUse)
            return;
        var actions = PlayerBindings.Instance.playerActions;
        if (IsGridActive && (HUD.HearsRelease(actions.cancel) || HUD.HearsPress(actions.skillBarToggle)))
            EndPassiveNavigation();
        else if (!IsGridActive && (HUD.HearsRelease(actions.detailsDown) || HUD.HearsRelease(actions.detailsUp)))
            StartPassiveNavigation();
    }

    public void StartPassiveNavigation()
    {
        (IsGridActive, TarnwickCursor.isVisible) = (true, false);
        ActiveNodes[Math.Min(ActiveNodes.Count, columnHeight) - 1].Button.Select();
    }

    public void EndPassiveNavigation()
    {
        if (!IsGridActive)
            return;
        (IsGridActive, TarnwickCursor.isVisible) = (false, true);
        Interface.Select(null);
    }
}
