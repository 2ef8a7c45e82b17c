using Game.Abilities;

/// <summary>Goes off when the player selects something of a certain name.</summary>
public sealed class SceneObjectNameTrigger : Trigger
{
    /// <summary>The object's name.</summary>
    public string selectable = "";

    protected override void OnEnable()
    {
        // It stays while it is off, and must not hear twice after that.
        StopListening();
        Listen(Bus.onSelect, OnSelected);
    }

    public void OnSelected(SceneObject? _selected)
    {
        if (_selected.Alive() && _selected.Name == selectable)
            SetOffIfActive();
    }
}

/// <summary>Goes off when the player selects a certain object or one of a certain name; with neither given, anything.</summary>
public sealed class SceneObjectSelectedTrigger : EnabledTrigger
{
    /// <summary>The object that must be selected.</summary>
    public SceneObject? selectable;

    /// <summary>The name of what must be selected.</summary>
    public string name = "";

    protected override void StartListening() => Listen(Bus.onSelect, OnSelected);

    public void OnSelected(SceneObject? _selected)
    {
        if (_selected.Alive() && !IsSpent && Object.Active
            && (!selectable.Alive() && name == "" || _selected == selectable || _selected.Name == name))
            Trigger();
    }

    public void Trigger()
    {
        SetOffTrigger();
        if (!repeatingTrigger)
            StopListening();
    }
}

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

    public void OnAbilityBegin(Ability _template, Ability _instance, Entity _user)
    {
        if (_template.Name.Contains(abilityNameContains, StringComparison.OrdinalIgnoreCase))
            SetOffTrigger();
    }
}
