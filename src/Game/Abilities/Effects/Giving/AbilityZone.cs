using static Game.Abilities.Effects.AbilityZoneEffect;

namespace Game.Abilities.Effects;

/// <summary>A zone that lies on the floor or goes along with a unit, and all that it has given.</summary>
[GameSave]
public sealed class AbilityZone : UndoneInstance<AbilityZoneEffect>
{
    [GameSave] public bool shouldTopUp;
    [GameSave] public Scope scope;
    [GameSave] public ApplyAbilityEvents applyAbilityEvents;
    [GameSave] public List<Ability> abilitiesGained = [];
    [GameSave] public bool moveWithTarget;
    [GameSave] public List<Tile> affectedTiles = [];

    /// <summary>Those who were in it when it last gave.</summary>
    [GameSave] public List<SceneObject> effectTargets = [];

    /// <summary>Every instance that it has made, and who got it.</summary>
    [GameSave] public Dictionary<Ability, Entity> abilityEntities = [];
    [GameSave] public bool clearInstanceOnCancel;

    EntityEvents? bearer;

    public override void Init(AbilityEffect source, Target target)
    {
        base.Init(source, target);
        var effect = abilityEffect!;
        (abilitiesGained, applyAbilityEvents, scope) = (effect.abilitiesGained, effect.applyAbilityEvents, effect.scope);
        (shouldTopUp, moveWithTarget) = (effect.shouldTopUp, effect.moveWithTarget);
        clearInstanceOnCancel = effect.clearInstancesOnCancel;
        (affectedTiles, effectTargets) = (AoE.AreaTiles(User!, targetGO!.Transform), AreaTargets);
        Listen();
        if (GivesOn(ApplyAbilityEvents.OnEnter))
            AddAbilityToTargets();
        if (duration == 0)
            Cancel();
    }

    public override void OnPostLoad() => Listen();

    void Listen()
    {
        StopListening();
        GlobalEventsManager.Instance.onEntityReachedTile.Add(OnTileReached);
        if (abilityEffect.OrNone() is not { clearInstancesOnDeath: true })
            return;
        bearer = targetGO.OrNone()?.Get<Entity>().OrNone()?.events;
        bearer?.onDeath.Add(EndAllZones);
    }

    void StopListening()
    {
        GlobalEventsManager.Instance.onEntityReachedTile.Remove(OnTileReached);
        bearer?.onDeath.Remove(EndAllZones);
    }

    void EndAllZones() => abilityEffect.OrNone()?.ClearEffectInstances();

    bool GivesOn(ApplyAbilityEvents moment) => (applyAbilityEvents & moment) != 0;

    public override void OnTurnStart(TurnManager.TurnType turn)
    {
        if (!targetGO.Alive())
        {
            Cancel();
            return;
        }
        base.OnTurnStart(turn);
        if (turn == tickTurn && IsActive && GivesOn(ApplyAbilityEvents.OnStartTurn))
            AddAbilityToTargets();
    }

    void OnTileReached(Entity mover, Tile left, Tile reached)
    {
        if (!IsActive || !GivesOn(ApplyAbilityEvents.OnEnter | ApplyAbilityEvents.OnMoveWithin)
            || !targetGO.Alive() || !User.Alive())
            return;
        if (moveWithTarget)
            affectedTiles = AoE.AreaTiles(User, targetGO.Transform);
        if (affectedTiles.Contains(reached)
            && GivesOn(affectedTiles.Contains(left) ? ApplyAbilityEvents.OnMoveWithin : ApplyAbilityEvents.OnEnter))
            AddAbilityToTargets();
    }

    void AddAbilityToTargets()
    {
        // A zone that lasts for ever gives the same buff anew in every turn.
        foreach (var given in abilityEntities.Keys)
            if (!given.Alive())
                abilityEntities.Remove(given!);
        effectTargets = AreaTargets;
        effectTargets.ForEach(ApplyEffect);
    }

    public override void ApplyEffect(SceneObject target)
    {
        if (target.Get<Entity>().OrNone() is not { } unit || !unit.abilities.Alive() || unit.hidingSpot.Alive())
            return;
        // What has run out as this very turn starts is still there, and would keep the unit from getting it anew.
        unit.abilities.Instances.FindAll(each => abilitiesGained.Contains(each.Template) && each.HasRunOut && !each.IsEffectInUse)
            .ForEach(unit.abilities.RemoveAbilityInstance);
        var held = GetAbilityWithinScope(unit.abilities);
        var newest = held;
        foreach (var template in abilitiesGained.Living())
            if (!(held.Alive() && unit.abilities.HasAbility(template))
                && unit.abilities.CreateAbility(template).OrNone() is { } given)
                abilityEntities[newest = given] = unit;
        if (shouldTopUp && newest.Alive())
            foreach (var effect in newest.AbilityEffects)
                effect.RefreshEffectInstances();
    }

    Ability? GetAbilityWithinScope(EntityAbilities kit) => scope switch
    {
        Scope.Global => kit.Instances.Find(held => abilitiesGained.Contains(held.Template)),
        Scope.Local => kit.Instances.Find(abilityEntities.ContainsKey),
        _ => null,
    };

    protected override void Undo()
    {
        StopListening();
        if (clearInstanceOnCancel)
            ClearAbilities();
    }

    void ClearAbilities()
    {
        foreach (var (given, unit) in abilityEntities.ToList())
            unit.OrNone()?.abilities.OrNone()?.RemoveAbility(given.Template);
        abilityEntities.Clear();
    }
}
