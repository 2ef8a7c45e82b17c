namespace Game.Abilities.Effects;

/// <summary>Brings one unit into the battle, where its target is.</summary>
public sealed class SpawnEntityAbilityEffect : AbilityEffect, IChecked
{
    /// <summary>The unit's template.</summary>
    [GameSave] public Entity? entityToSpawn;

    /// <summary>How many of its making may live at once, unless the user has a limit of its own.</summary>
    [GameSave] public int spawnLimit;

    /// <summary>The new unit gets the user's boosters, for the turns that they have left.</summary>
    [GameSave] public bool transferBoosters;

    [GameSave] List<Entity> spawnedEntities = [];
    readonly Listening listening = new();

    public void Check(Mistakes mistakes)
    {
        if (spawnLimit < 1)
            mistakes.Add(nameof(spawnLimit), "while spawnLimit is 0, only a unit with a SpawnConfig can use it");
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        listening.Add(GlobalEventsManager.Instance.onEntityTransformed, (old, heir) => spawnedEntities.Replace(old, heir));
        listening.Add(GlobalEventsManager.Instance.onEntityDeath, dead => spawnedEntities.Remove(dead));
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        listening.End();
    }

    public override bool IsUsableWithTargets(List<Target>? targets)
    {
        spawnedEntities.RemoveAll(static unit => !unit.Alive() || !unit.IsAlive);
        spawnLimit = User!.spawnConfig.OrNone()?.SpawnLimit ?? spawnLimit;
        return spawnedEntities.Count < spawnLimit;
    }

    public override string WhyNot => "ui/abilities/enough_young";

    /// <summary>Nobody else can stand where its unit is.</summary>
    public bool IsFillingTile => entityToSpawn.OrNone() is { movement.isObstruction: true };

    /// <summary>Not where an order for the group attack will leave its user or another.</summary>
    public override bool CanBeAimedAt(SceneObject target) => !IsFillingTile || target.Get<Tile>().OrNone() is not { } tile
        || tile != User!.actions.OrNone()?.action.OrNone()?.EndTile && !tile.pathNode.IsGroupAttackOccupiedTile(User);

    public override string WhyNotThere => "ui/battle/order_ends_there";

    public override IEnumerator OnActivate(Target target)
    {
        if (!entityToSpawn.Alive() || !target.targetGO.Alive())
            yield break;
        var young = InstantiateWrapper.Instantiate(entityToSpawn, target.targetGO.Transform.Position, User!.Transform.Rotation);
        young.Object.SetParent(Grid.Instance.Object);
        Heirlooms.Hatch(young, User, Ability!.BiomassCost, transferBoosters);
        spawnedEntities.Add(young);
    }
}
