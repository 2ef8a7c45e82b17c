namespace Game.Abilities.Triggers;

/// <summary>Sets off when its user is hit and doesn't dodge.</summary>
public sealed class OnBeingHitTrigger : CombatTrigger
{
    /// <summary>By whom; with no kind named, by anybody.</summary>
    public readonly TargetConfig targetTypes = new();

    /// <summary>Not when armour took all of it.</summary>
    public bool onlyIfDamaged;

    /// <summary>Not when the hit was its last.</summary>
    public bool onlyIfAlive = true;

    /// <summary>Not when the hit was itself an answer.</summary>
    public bool ignoreRetaliations;

    /// <summary>Not in its own side's turn.</summary>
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
