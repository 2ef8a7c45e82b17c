namespace Game.Actions;

/// <summary>Brings a unit into range of its target and strikes.</summary>
public sealed partial class Attack : BasicAction
{
    /// <summary>Seconds for which the figure may hold up the blow, and after it the battle.</summary>
    const float patience = 5;

    /// <summary>Seconds for which the others of a group attack may still be on their way.</summary>
    const float patienceWithOthers = 30;

    bool isConfirmed;

    public override IEnumerator DoAction(object? target)
    {
        if (!user.Alive())
            yield break;
        if (IsOrder)
            GroupAttack.Instance.AddCommandedEntity(user);
        yield return null;
        if ((target as SceneObject).OrNone() is not { } thing)
        {
            // Whom an order is for may have died meanwhile.
            if (IsOrder)
                GiveUp(user, null);
            else
                OnActionFinish(null);
            yield break;
        }
        if (user.unit.Alive())
            user.unit.currentAttackTarget = thing;
        var defender = thing.Above<Entity>();
        // Whom an order is for may have come over to the swarm meanwhile.
        var isSpared = IsOrder && Spares(user, defender);
        if (isSpared || !BasicCanAttack(user, user.MainAttack, defender))
        {
            GiveUp(user, defender, isSpared ? "ui/battle/nobody_to_strike" : null);
            yield break;
        }

        var aim = defender!.Get<AttackTargetTransforms>().OrNone() is { } points
            ? points.ClosestTransform(user.Transform)
            : thing.Transform;
        var (start, aimedAt) = (user.CurrentTile, defender.CurrentTile);
        yield return GetReady(user, user.MainAttack!, defender, aim);
        if (!CanConfirmAttack(user, user.MainAttack, defender, aim.Position))
        {
            LowerWeapon(user);
            GiveUp(user, defender, defender.OrNone()?.CurrentTile != aimedAt ? "ui/battle/strike_evaded"
                : user.CurrentTile != start ? "ui/battle/strike_stopped" : null);
            yield break;
        }
        yield return Strike(user, user.MainAttack!, defender);
        if (user.unit.Alive())
            user.unit.currentAttackTarget = null;
        OnActionFinish(null);
    }

    /// <param name="mishap">What has come between since the order: a term.</param>
    void GiveUp(Entity attacker, Entity? defender, string? mishap = null)
    {
        var refusal = defender.OrNone() is { IsAlive: true } && mishap is not null ? mishap : FindWay(attacker, defender, []).Refusal;
        Log.Info($"{attacker} doesn't attack {defender}: {refusal}");
        // The player would else only see his alien stand there. A guard who strikes back in that turn isn't his concern.
        if (attacker.IsAlive && attacker.turn == TurnManager.currentTurn)
            InfoNotificationManager.Explain(refusal ?? "ui/battle/strike_impossible");
        attacker.completedTurn = true;
        OnActionFinish(new() { actionResultStatus = ActionResultStatus.Fail });
    }

    /// <summary>Into range, and face to face.</summary>
    IEnumerator GetReady(Entity attacker, AttackConfig config, Entity defender, Transform aim)
    {
        if (attacker.hidingSpot.OrNone() is { } spot)
        {
            // An order may lead on from there.
            if (cachedTiles.Count < 3
                && CanAttackFromPosition(attacker, spot.externalPoint!.Position, config, defender, defender.Transform.Position))
                yield return ComeOut(attacker);
            else
                yield return WalkIntoRange(attacker, config, defender);
        }
        else if (!CanAttack(attacker, config, defender, aim.Position))
            yield return WalkIntoRange(attacker, config, defender);
        else if (IsOrder)
            GroupAttack.Instance.RemoveCommandedEntity(attacker);
        if (Reactions.Instance.OrNone() is { IsReacting: true })
            yield return Reactions.Instance.HandleReactions();
        if (config.rotateToFaceDefender && aim.Alive())
            yield return Face(attacker, EntityRotation.RotationMethod.Smart, aim.Position - attacker.Transform.Position);
        if (!IsOrder)
            yield break;
        GroupAttack.Instance.ReportReady(attacker);
        yield return WaitForOthers(() => !GroupAttack.Instance.AreEntitiesMoving, patienceWithOthers, "the group to gather");
    }

    static IEnumerator ComeOut(Entity attacker) =>
        attacker.actions!.DoAction(DefaultActions.Instance.exitHidingSpot, null);

    IEnumerator WalkIntoRange(Entity attacker, AttackConfig config, Entity defender)
    {
        if (!CanPay(attacker, config) || FindWay() is not { Count: > 0 } way)
            yield break;
        Confirm(attacker);
        if (attacker.hidingSpot.Alive())
        {
            yield return ComeOut(attacker);
            way = FindWay();
        }
        yield return attacker.actions!.DoAction(DefaultActions.Instance.move, way);

        // An order says where to strike from; the defender's tile is its last.
        List<PathNode>? FindWay() => cachedTiles.Count > 1
            ? WayNodes
            : PathToAttack(attacker, defender, config);
    }

    /// <summary>The unit's voice answers, once.</summary>
    void Confirm(Entity attacker)
    {
        if (!isConfirmed)
            attacker.events.onAttackConfirm.Raise();
        isConfirmed = true;
    }

    IEnumerator Strike(Entity attacker, AttackConfig config, Entity defender)
    {
        if (attacker.CurrentTile.OrNone() is { } from && from.linkedDoor.OrNone() is { } door
            && defender.CurrentTile.OrNone() is { } to && to.linkedDoor == door)
            door.TryOpenDoor(attacker, from, to);
        Confirm(attacker);
        var tracking = BeginTracking(attacker.Transform);
        try
        {
            yield return WaitForCamera(tracking);
            // The first of a group's blows alarms him too late to dodge the others.
            var canDodge = CanDodge(defender);
            yield return Prepare(attacker, config, defender);
            yield return Blow(attacker, config, defender, canDodge);
        }
        finally
        {
            EndTracking(tracking);
        }
    }

    static IEnumerator Blow(Entity attacker, AttackConfig config, Entity defender, bool canDodge)
    {
        var start = Time.Frame;
        // A reaction to the raised claw may have killed the attacker. The blow still lands, but no figure swings.
        if (attacker.IsAlive && attacker.AniController.OrNone() is { } figure)
        {
            figure.SetTrigger("Attack");
            yield return figure.WaitForAniEvent("Attack", patience);
        }
        while (Time.Frame < start + 2)
            yield return null;
        attacker.attackActions.data.Subtract(config.attackActionCost);
        if (defender.Alive())
        {
            DoDamage(attacker, config, defender, canDodge);
            yield return Conclude(attacker, config, defender);
        }
        if (attacker.AniController.Alive())
            yield return attacker.AniController.WaitWhileIn("Attack", patience);
        if (Reactions.Instance.OrNone() is { queue.Count: > 0 })
            yield return Reactions.Instance.HandleReactions();
    }

    /// <summary>Pays for the blow, and lets those react who answer before it lands.</summary>
    static IEnumerator Prepare(Entity attacker, AttackConfig config, Entity defender)
    {
        attacker.ap.data.Subtract(config.apCost);
        if (defender.vision.OrNone()?.EnemiesInVision.Contains(attacker) == true)
            defender.AniController.OrNone()?.SetTrigger("Defend");
        else
            defender.AniController.OrNone()?.SetTrigger("Stop", resetTime: 3);
        var result = PrepareDamageResult(config, attacker, defender, attacker.Transform.Position);
        attacker.events.onPreAttack.Raise(attacker, defender);
        GlobalEventsManager.Instance.onPreEntityAttacked.Raise(attacker, defender, result);
        if (Reactions.Instance.OrNone() is { queue.Count: > 0 })
            yield return Reactions.Instance.HandleReactions();
    }

    /// <summary>Others hear the blow, and the attacker learns what came of it.</summary>
    static IEnumerator Conclude(Entity attacker, AttackConfig config, Entity defender)
    {
        MakeNoise(attacker, config, defender);
        var isKilled = !defender.IsAlive;
        GlobalEventsManager.Instance.onHitOrKill.Raise(attacker, defender, isKilled);
        if (isKilled)
        {
            attacker.events.onKill.Raise(attacker, defender);
            attacker.unit.OrNone()?.corpsesSeen.Remember(defender);
        }
        if (isKilled || !attacker.HasAA)
            attacker.AniController.OrNone()?.SetTrigger("AttackComplete");
        if (!attacker.HasAA)
        {
            LowerWeapon(attacker);
            attacker.completedTurn = true;
        }
        Log.Info($"POST ATTACK {attacker.Name}");
        GlobalEventsManager.Instance.onPostEntityAttacked.Raise(attacker, defender);
        yield return null;
        if (attacker.faction == Faction.Alien && attacker.isGroupAttacking)
            ChallengeEventManager.LogChallengeEvent(ChallengeEventName.GROUP_ATTACK, "1");
    }

    static void MakeNoise(Entity attacker, AttackConfig config, Entity defender)
    {
        if (!HearingSystem.Instance.Alive())
            return;
        HearingSystem.Instance.MakeSound(attacker.Object, attacker.Transform.Position, attacker,
            HearingSystem.SoundType.Investigatable, config.soundRangeEnum, attacker.CurrentTile);
        if (defender.unit.OrNone() is { } unit && attacker.IsMyEnemy(defender, true) && !config.attackMakeNoSound)
            HearingSystem.Instance.MakeSound(defender.Object, defender.Transform.Position, defender,
                HearingSystem.SoundType.Investigatable, unit.soundRangeEnum, defender.CurrentTile);
    }

    /// <summary>It no longer lies in wait.</summary>
    static void LowerWeapon(Entity attacker) => attacker.AniController.OrNone()?.SetBool("InOverwatch", false);

    protected override void OnDestroy()
    {
        ClearCachedTile();
        Unmark();
        OnActionFinish(null);
    }
}
