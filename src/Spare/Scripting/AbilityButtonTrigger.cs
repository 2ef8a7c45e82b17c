using Game.Abilities;

/// <summary>
/// Goes off when a unit begins an ability. Keep it inactive until the grid exists: it looks when it is switched on.
/// </summary>
public sealed class AbilityButtonTrigger : EnabledTrigger
{
    /// <summary>The unit is the one that stands here when the trigger is switched on.</summary>
    public GridObject? triggeringUnitAtTile;

    /// <summary>A part of the name of the ability's template, in any case.</summary>
    public string abilityNameContains = "";

    protected override void StartListening()
    {
        if (triggeringUnitAtTile.OrNone()?.Transform.Position is not { } place)
            Log.Error($"triggeringUnitAtTile is unassigned on {Name}");
        else if (Grid.Instance.OrNone()?.GetGridObject<Entity>(place).OrNone() is { } unit)
            Listen(unit.events.onAbilityBegin, OnAbilityBegin);
        else
            Log.Error($"No entity found at {place}");
    }

    public void OnAbilityBegin(Ability template, Ability instance, Entity user)
    {
        if (template.Name.Contains(abilityNameContains, StringComparison.OrdinalIgnoreCase))
            SetOffTrigger();
    }
}
