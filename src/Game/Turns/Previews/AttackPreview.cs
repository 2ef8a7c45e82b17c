using Game;
using Game.Abilities;
using Game.Abilities.Effects;
using Game.Abilities.Triggers;
using Game.Actions;
using static EntityCommands;

/// <summary>
/// Shows what an attack on its unit would do, while the pointer rests on it: how hard it hits, from where, and who would
/// hear it.
/// </summary>
public sealed class AttackPreview : Component, IInteractable
{
    Entity? user;
    SceneObject? defendWaves, attackWaves;

    /// <summary>Selected when the preview began.</summary>
    SceneObject? attackerObject;
    bool isHovered, isShowing;

    protected override void OnCreate()
    {
        user = Above<Entity>();
        GlobalEventsManager.Instance.onSelect.Add(OnSelectOther);
    }

    protected override void OnDestroy()
    {
        GlobalEventsManager.Instance.onSelect.Remove(OnSelectOther);
        HideAttackPreview();
    }

    void OnSelectOther(SceneObject? selected) => DestroyCurrentWaves();

    public void OnHoverEnter()
    {
        isHovered = true;
        if (CursorManager.Instance.Alive())
            CursorManager.Instance.mostRecentAttackPreview = this;
        TestShowAttackPreview();
    }

    public void OnHoverExit()
    {
        isHovered = false;
        if (CursorManager.Instance.OrNone() is { } cursor && cursor.mostRecentAttackPreview == this)
            cursor.mostRecentAttackPreview = null;
        TestShowAttackPreview();
    }

    public void OnClick() { }

    protected override void OnStep()
    {
        if (isHovered)
            TestShowAttackPreview();
    }

    void TestShowAttackPreview()
    {
        if (AllowShowAttackPreview)
            ShowAttackPreview();
        else
            HideAttackPreview();
    }

    /// <summary>Pointed at, in a quiet moment, by the unit with which it began.</summary>
    bool AllowShowAttackPreview => isHovered && !TurnManager.IsSomeoneDoingSomething
        && !(Selected.Alive() && attackerObject.Alive() && Selected != attackerObject);

    static SceneObject? Selected => FindInteractableObjects.Instance.OrNone()?.Selectable;

    /// <summary>Once for each time that the pointer comes here: what changes meanwhile shows at the next.</summary>
    void ShowAttackPreview()
    {
        if (isShowing)
            return;
        isShowing = true;
        DestroyCurrentWaves();
        attackerObject = Selected.OrNone()?.Get<Entity>().OrNone()?.Object;
        var attacker = FindInteractableObjects.SelectedUnit;
        if (!user.Alive() || !attacker.Alive())
            return;
        var order = PathPrediction.Instance.Show(attacker, user.Object);
        order.Explain();
        if (order is { IsPossible: true, Deed: ActionType.Attack })
            ShowUIPreview(attacker, attacker.MainAttack!, user, order.Way);
    }

    void ShowUIPreview(Entity attacker, AttackConfig attack, Entity defender, List<PathNode> way)
    {
        var at = defender.Transform.Position;
        CursorManager.Instance.OrNone()?.SetToAttackIcon();
        if (TileHighlightPlayer.Instance.OrNone() is { } highlight)
            highlight.SetWorldCrosshair(true, at, highlight.rangeAreaColour);
        if (defender.uiInfo.OrNone() is not { displayDamagePreview: true })
            return;
        var isDeadly = false;
        if (defender.unit.OrNone() is { } unit && attacker.IsMyEnemy(defender, true))
        {
            if (!attack.attackMakeNoSound)
                defendWaves = PreviewSound(defender, at, unit.soundRangeEnum);
            isDeadly = ShowDamage(attacker, defender, way) >= defender.health.data.Value;
        }
        attackWaves = PreviewSound(attacker, way[^1].Position, attack.soundRangeEnum);
        if (isDeadly)
            attackWaves.OrNone()?.Get<HighlightUnitsPreview>()!.victim = defender;
    }

    /// <summary>Shows over the defender what a blow at the end of a way would do to it, and tells how much that is.</summary>
    /// <param name="isAfterGroup">It is chosen ahead, and falls once all orders have been carried out, its own among them.</param>
    public static int ShowDamage(Entity attacker, Entity defender, List<PathNode> way, bool isAfterGroup = false)
    {
        var (damage, from, isSurprise) = Expect(attacker, defender, way, isAfterGroup);
        HUD.Instance.OrNone()?.damagePreview.OrNone()?.DisplayDamagePreview(damage, defender.Transform.Position, from, isSurprise);
        return damage;
    }

    /// <summary>What a blow at the end of a way would do, when all who have their orders set off, too.</summary>
    public static (int Damage, Vector3 From, bool IsSurprise) Expect(
        Entity attacker, Entity defender, List<PathNode> way, bool isAfterGroup = false)
    {
        var from = way.LastOrDefault().OrNone()?.Position ?? attacker.Transform.Position;
        var steps = way.ConvertAll(static step => step.tile);
        if (isAfterGroup)
            steps = [.. attacker.actions!.action!.Way, .. steps.Skip(1)];
        var (isNoticed, gaze) = Onlooker.Expect(defender, [(attacker, steps), .. GroupAttack.Comers(besides: attacker)]);
        // Whoever has been struck knows of the swarm.
        var isStruck = isAfterGroup
            && GroupAttack.Comers().Exists(one => one.Unit.actions!.action is Attack order && order.Marked == defender);
        var lostBonus = isAfterGroup ? GroupBonus(attacker) : 0;
        var damage = Loss(isNoticed || isStruck);
        return (damage, from, damage > Loss(isNoticed: true));

        int Loss(bool isNoticed) => Math.Max(0, Damage(attacker, defender, from, isNoticed, gaze, isStruck) - lostBonus);
    }

    /// <summary>How much harder a unit strikes with the group than after it.</summary>
    static int GroupBonus(Entity unit) => unit.abilities!.Instances.SelectMany(static ability => ability.GetAll<StatModEffect>())
        .Where(static effect => effect.requireGroupAttack && effect.stat == StatModEffect.Stat.DamageBonus && effect.IsActive)
        .Sum(static effect => (int)effect.value);

    /// <summary>What the attacker's blow from a place would take from the defender's health.</summary>
    /// <param name="gaze">Where the defender will look by then, if not where he does now.</param>
    /// <param name="isStruck">He will have been hit before.</param>
    public static int Damage(Entity attacker, Entity defender, Vector3 from, bool isNoticed, Vector3? gaze = null, bool isStruck = false)
    {
        // All that counts is on which side of him the blow falls.
        if (gaze is { } direction)
            from = defender.Transform.Position + Vector3.Transform(from - defender.Transform.Position,
                Maths.Yaw(Maths.FloorAngle(direction, defender.Transform.Forward)));
        return defender.LossBy(Attack.CalculateDamageInfo(attacker, attacker.MainAttack!, defender, from, (_, damage, result) =>
            CalculateAbilityDamageMods(attacker, defender, from, damage,
                result with { defenderUnaware = result.defenderUnaware && !isNoticed }), null), isStruck ? ArmourOfOneHit(defender) : 0);
    }

    /// <summary>The armour that goes with the first hit.</summary>
    static int ArmourOfOneHit(Entity unit) => unit.abilities!.Instances.FindAll(static ability => ability.Get<OnBeingHitTrigger>().Alive())
        .SelectMany(static ability => ability.AbilityEffects).OfType<RemoveAbilityEffect>()
        .SelectMany(static effect => effect.abilitiesToRemove.Living()).Where(unit.abilities.HasAbility)
        .SelectMany(static lost => lost.GetAll<StatModEffect>())
        .Sum(static effect => effect.stat == StatModEffect.Stat.Armour ? (int)effect.value : 0);

    static SceneObject? PreviewSound(Entity maker, Vector3 at, HearingSystem.SoundRangeEnum range) =>
        HearingSystem.Instance.OrNone()?.GenerateSoundPreview(maker.Object, at, HearingSystem.SoundType.Standard, range);

    void HideAttackPreview()
    {
        if (!isShowing)
            return;
        isShowing = isHovered = false;
        attackerObject = null;
        CursorManager.Instance.OrNone()?.SetBackToDefaultCursor();
        TileHighlightPlayer.Instance.OrNone()?.SetWorldCrosshair(false, default, default);
        HUD.Instance.OrNone()?.damagePreview.OrNone()?.HideDamagePreview();
        PathPrediction.HidePath();
        DestroyCurrentWaves();
    }

    void DestroyCurrentWaves()
    {
        attackWaves.OrNone()?.Destroy();
        defendWaves.OrNone()?.Destroy();
        attackWaves = defendWaves = null;
    }

    /// <summary>A hit's damage with what the attacker's abilities would add just before it.</summary>
    public static int CalculateAbilityDamageMods(Entity attacker, Entity defender, Vector3 from, int damage,
        Attack.DamageResult result)
    {
        var seen = new HashSet<StatModEffect>();
        var (percent, bonus) = (0f, 0);
        foreach (var effect in attacker.abilities!.Instances.SelectMany(own => GetPreHitStatMods(own, defender, from, result)))
        {
            var ability = effect.Get<Ability>()!;
            // What the unit has already counts in its attack.
            if (!seen.Add(effect) && !ability.allowMultiple || attacker.abilities.HasAbility(ability))
                continue;
            if (effect.stat == StatModEffect.Stat.DamageBonus)
                bonus += (int)effect.value;
            else if (effect.stat == StatModEffect.Stat.DamageMultiplier)
                percent += effect.value;
        }
        return attacker.MainAttack!.ModifiedDamage(damage, percent, bonus);
    }

    /// <summary>What the ability changes of its unit just before that strikes, itself or by the abilities that it then gives.</summary>
    static IEnumerable<StatModEffect> GetPreHitStatMods(Ability ability, Entity defender, Vector3 from, Attack.DamageResult result)
    {
        var attacker = ability.User!;
        if (ability.abilityType != AbilityType.Triggered || ability.Get<OnPreHitTrigger>().OrNone() is not { } trigger
            || !trigger.Answers(attacker, defender, from, result)
            || !trigger.IsReadyFor([new(defender.Object, TargetType.Defender)]))
            return [];
        var effects = ability.AbilityEffects.FindAll(IsForAttacker);
        return effects.OfType<StatModEffect>().Concat(effects.OfType<AddAbilitiesEffect>()
            .SelectMany(adding => adding.abilitiesToAdd.Living()).SelectMany(added => added.GetAll<StatModEffect>()));

        bool IsForAttacker(AbilityEffect effect)
        {
            var origin = effect.AoE.origin;
            return effect.TargetsAround(new((origin == TargetType.Defender ? defender : attacker).Object, origin))
                .Contains(attacker.Object);
        }
    }
}
