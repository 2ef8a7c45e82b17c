namespace Game.Actions;

// The moment in which the blow lands.
public sealed partial class Attack
{
    /// <summary>Texts rise from above a unit's head.</summary>
    static readonly Vector3 overhead = new(0, 2.4f, 0);

    static void DoDamage(Entity attacker, AttackConfig config, Entity defender, bool canDodge)
    {
        var hit = CalculateDamageInfo(attacker, config, defender, attacker.Transform.Position, ModifiedDamage,
            attacker.unit.OrNone() is { equippedWeapons.Count: > 0 } armed ? armed.equippedWeapon : null);
        var isDodged = Chance.Percent(defender.dodge) && canDodge && Lesson.AllowsLuck;
        if (isDodged)
            Dodge(hit, defender);
        else if (Chance.Percent(config.Crit) && Lesson.AllowsLuck)
            StrikeHard(hit, attacker);

        defender.Damage(hit, isDodged);
        if (!isDodged)
        {
            if (defender.uiInfo.OrNone() is { damageTextOnHit: true } info)
                info.DisplayFloatyText($"{-hit.Damage}", FloatyText.EffectType.Standard,
                    (attacker.Transform.Position + defender.Transform.Position) / 2 + overhead);
            ShakeCamera.Instance.OrNone()?.StartPerlinShake();
        }
        attacker.events.onAttack.Raise(attacker, defender);
        GlobalEventsManager.Instance.onEntityAttacked.Raise(attacker, defender);
    }

    /// <summary>A human who expects no harm stands still.</summary>
    static bool CanDodge(Entity defender) =>
        !defender.labels.Contains("Human") || !DefenderUnaware(defender);

    static void Dodge(DamageInfo hit, Entity defender)
    {
        Log.Info($"Entity Have Dodged {defender}");
        defender.uiInfo.OrNone()?.DisplayFloatyText(LocaliseUtil.GetTerm("ui/battle/dodged"), FloatyText.EffectType.Dodge,
            defender.Transform.Position + overhead);
        hit.Damage = 0;
        if (defender.IsAlive)
            defender.events.onUnitDodge.Raise();
        BattleTutorial.Instance.OrNone()?.ExplainDodge();
    }

    static void StrikeHard(DamageInfo hit, Entity attacker)
    {
        Log.Info("Entity Have Crited");
        attacker.uiInfo.OrNone()?.DisplayFloatyText(LocaliseUtil.GetTerm("ui/battle/crit"), FloatyText.EffectType.Standard,
            attacker.Transform.Position + overhead);
        hit.Damage *= 2;
        BattleTutorial.Instance.OrNone()?.ExplainCrit();
    }
}
