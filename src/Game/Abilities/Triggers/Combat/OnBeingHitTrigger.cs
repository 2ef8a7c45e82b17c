namespace Game.Abilities.Triggers;

/// <summary>Sets off when its user is hit and doesn't dodge.</summary>
public sealed class OnBeingHitTrigger : CombatTrigger
{
    /// <summary>Whose hits count; with no kind named, anybody's.</summary>
    public readonly TargetConfig targetTypes = new();

    /// <summary>A hit doesn't count when armour took all of it.</summary>
    public bool onlyIfDamaged;

    /// <summary>A hit doesn't count when it was the unit's last.</summary>
    public bool onlyIfAlive = true;

    /// <summary>A hit doesn't count when it was itself an answer to another.</summary>
    public bool ignoreRetaliations;

    /// <summary>A hit in its own side's turn doesn't count.</summary>
    public bool onlyOnEnemyTurn;

    public override string PlainEnglish =>
        $"This ability will trigger when the User {(onlyIfDamaged ? "is damaged" : "is hit")} by {targetTypes.Phrase()}.";

    protected override void Init() => Listen(onlyIfDamaged ? User.events.onTakeDamage : User.events.onBeenHit, OnHit);

    void OnHit()
    {
        var hit = User.lastDamage;
        if (onlyOnEnemyTurn && TurnManager.currentTurn == User.turn || onlyIfAlive && !User.IsAlive
            || ignoreRetaliations && hit.IsRetaliation || !IsValidEntityTarget(User, hit.Attacker))
            return;
        var attacker = hit.Attacker!.Get<Entity>()!;
        if ((targetTypes.targetTypes == 0 || targetTypes.ValidEntityTarget(User, attacker, null)) && ability.IsUsable)
            Fire(attacker, User);
    }
}
