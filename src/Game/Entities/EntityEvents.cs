using Game;
using Game.Abilities;
using Game.Actions;

/// <summary>What happens to one unit, and through it. The battle's bus repeats much of it for all.</summary>
public sealed class EntityEvents
{
    public readonly EventList onSpawn = new();

    /// <summary>The unit has died, and <see cref="onDeathInternal"/> has done what that does to it.</summary>
    public readonly EventList onDeath = new();
    public readonly EventList onRevive = new();
    public readonly EventList onExile = new();

    /// <summary>A hit has cost health.</summary>
    public readonly EventList onTakeDamage = new();

    /// <summary>Anything has cost health.</summary>
    public readonly EventList onHealthDamage = new();
    public readonly EventList onArmourDamage = new();
    public readonly EventList onConsumed = new();
    public readonly EventList onDeathInternal = new();

    /// <summary>From where to where; the same tile twice for a unit that has just appeared.</summary>
    public readonly EventList<Tile, Tile> onReachTile = new();

    /// <summary>Its tile and the next, in every frame of a step.</summary>
    public readonly EventList<Tile, Tile> checkNextTile = new();
    public readonly EventList onStartMove = new();
    public readonly EventList<HidingSpot> onEnterHidingSpot = new();
    public readonly EventList<HidingSpot> onExitHidingSpot = new();

    /// <summary>Told of whom the unit sees for the first time ever.</summary>
    public readonly EventList<Entity> onFirstEnterVision = new();
    public readonly EventList<Entity> onEnterVision = new();
    public readonly EventList<Entity> onExitVision = new();
    public readonly EventList<Entity> onMoveInsideVision = new();
    public readonly EventList onUpdateVision = new();
    public readonly EventList onRendererVisible = new();
    public readonly EventList onRendererInvisible = new();

    /// <summary>What made the sound, where, and of which kind it was.</summary>
    public readonly EventList<SceneObject, Tile?, HearingSystem.SoundType> onSoundHeard = new();

    /// <summary>Template, instance, and the unit.</summary>
    public readonly EventList<Ability, Ability, Entity> onAbilityBegin = new();
    public readonly EventList<Ability, Ability, Entity> onAbilityActivate = new();
    public readonly EventList<Ability, Ability, Entity> onAbilityFinish = new();
    public readonly EventList<Ability, Ability, Entity> onAbilityGained = new();

    /// <summary>A lasting effect on the unit is over: its ability twice.</summary>
    public readonly EventList<Ability, Ability, Entity> onAbilityExpire = new();

    /// <summary>The template's action and the one that runs.</summary>
    public readonly EventList<BasicAction, BasicAction> onActionBegin = new();
    public readonly EventList<Ability, Ability, AbilityEffect> onAbilityEffectBegin = new();
    public readonly EventList<Ability, Ability, AbilityEffect> onAbilityEffectEnd = new();
    public readonly EventList<BasicAction, BasicAction> onActionFinish = new();

    /// <summary>Nothing raises these two.</summary>
    public readonly EventList<BasicAction, BasicAction> onEffectBegin = new();
    public readonly EventList<bool> onEntityCommandEvent = new();

    /// <summary>Attacker and defender.</summary>
    public readonly EventList<Entity, Entity> onPreAttack = new();
    public readonly EventList<Entity, Entity> onAttack = new();
    public readonly EventList<Entity, Entity> onKill = new();

    /// <summary>A hit that wasn't dodged, whether it did damage or not.</summary>
    public readonly EventList onBeenHit = new();
    public readonly EventList<DamageInfo> onImpact = new();
    public readonly EventList onAttackConfirm = new();
    public readonly EventList onUnitDodge = new();

    /// <summary>Its turn has come and its points are full.</summary>
    public readonly EventList onTurnStart = new();
    public readonly EventList onTurnEnd = new();
    public readonly EventList onAIEnd = new();
    public readonly EventList onAIStart = new();
    public readonly EventList onReachedPatrolPoint = new();
    public readonly EventList onMoveEnd = new();
    public readonly EventList onPreMove = new();

    /// <summary>The old state and the new.</summary>
    public readonly EventList<Unit.AlertState, Unit.AlertState> onAlertStateChange = new();
    public readonly EventList<Faction, Faction> onFactionChange = new();
    public readonly EventList onSelected = new();
    public readonly EventList onDeselected = new();

    /// <summary>Nothing raises these two: who flees or becomes another unit, the bus tells.</summary>
    public readonly EventList onEntityEscaped = new();
    public readonly EventList<Entity, Entity> onTransformed = new();

    /// <summary>An ability hung something visible on its figure.</summary>
    public readonly EventList onEffectAdded = new();

    /// <summary>By how much the most health that it can have has changed.</summary>
    public readonly EventList<float> onExtraMaxHealthChanged = new();

    /// <summary>The camera comes to the unit.</summary>
    public readonly EventList onCameraPan = new();

    /// <summary>An accessory's effect, by name, goes on or off.</summary>
    public readonly EventList<string, bool> onToggleAccessory = new();

    Entity user = null!;

    /// <summary>Ties the events to the unit's health and armour. The unit calls it when it is created.</summary>
    public void Init(Entity _entity)
    {
        user = _entity;
        user.health.data.onValueChanged.Add(OnHealthChanged);
        user.health.onCut.Add((old, now) =>
        {
            // Who can't have any health dies like one who has lost it.
            if (now <= 0)
                user.health.data.OnChange(old);
        });
        user.armour.data.onValueChanged.Add(OnArmourChanged);
        onDeathInternal.Add(() => GlobalEventsManager.Instance.onEntityDeath.Raise(user));
        onDeath.Add(() => DeathRewards.Pay(user));
    }

    void OnHealthChanged(int _old, int _new)
    {
        if (_old > 0 && _new < _old)
        {
            onHealthDamage.Raise();
            if (_new <= 0)
                Die();
            // What burns on in its own body is no news.
            else if (user.lastDamage.Attacker == user.Object)
                user.unit.OrNone()?.BecomeAlert();
            else
                user.unit.OrNone()?.Alarm();
        }
        else if (_old <= 0 && _new > 0)
        {
            onRevive.Raise();
            GlobalEventsManager.Instance.onEntityRevived.Raise(user);
        }
    }

    void Die()
    {
        if (Reactions.Instance.Alive())
            Reactions.Instance.RemoveEntityReactions(user);
        onDeathInternal.Raise();
        onDeath.Raise();
        // A figure shows the death first, and then Death.LeavePlay does the same.
        if (user.IsDying && !user.animationConfig.Alive())
            user.Exile();
    }

    void OnArmourChanged(int _old, int _new)
    {
        if (_old > 0 && _new < _old)
            onArmourDamage.Raise();
    }
}
