using Game.Abilities.Effects;

namespace Game.Abilities.Triggers;

/// <summary>Sets off when somebody comes into its user's sight, moves or dies in it, or leaves it.</summary>
public sealed class OnSeeTrigger : SenseTrigger, IChecked
{
    [Flags]
    public enum SeeType { OnEnterVision = 1, OnMoveWithinVision = 2, OnLeaveVision = 4, OnFirstEnterVision = 8 }

    /// <summary>Who counts; with IsDead, whoever dies in sight is seen anew.</summary>
    public readonly TargetConfig targetTypes = new();

    /// <summary>What it answers: that somebody comes into sight, for the first time or any, moves there, or leaves it.</summary>
    public SeeType sightTriggers;

    /// <summary>Sets off at most once between two starts of its user's turn.</summary>
    public bool oncePerTurn;

    /// <summary>Doesn't set off while its user sees another living enemy.</summary>
    public bool ignoreIfEnemiesInVision;

    /// <summary>Leaving doesn't count when it was the user who looked away.</summary>
    public bool onlyIfLeftVisionByMoving;

    /// <summary>Who is only revealed doesn't count: by hatching or evolving, by a door that opens, or because its user turns.</summary>
    public bool onlyWhoMoves;

    bool triggeredThisTurn;

    public override string PlainEnglish => $"This ability will trigger when {targetTypes.Phrase()} enters their vision.";

    bool SeesDeaths => targetTypes.targetTypes.HasFlag(TargetConfig.EffectTargetTypes.IsDead);

    public void Check(Mistakes mistakes)
    {
        if (sightTriggers == 0 && !SeesDeaths)
            mistakes.Add(nameof(sightTriggers), "it watches for nothing");
    }

    protected override void Init()
    {
        var events = User.events;
        if (sightTriggers.HasFlag(SeeType.OnEnterVision))
            Listen(events.onEnterVision, OnSee);
        if (sightTriggers.HasFlag(SeeType.OnMoveWithinVision))
            Listen(events.onMoveInsideVision, OnSee);
        if (sightTriggers.HasFlag(SeeType.OnLeaveVision))
            Listen(events.onExitVision, OnLeftVision);
        if (sightTriggers.HasFlag(SeeType.OnFirstEnterVision))
            Listen(events.onFirstEnterVision, OnSee);
        if (SeesDeaths)
            Listen(Bus.onEntityDeath, OnSee);
        Listen(events.onTurnStart, () => triggeredThisTurn = false);
    }

    /// <summary>What would now answer whom a unit sees: nothing that it can't pay, or has done already.</summary>
    public static IEnumerable<OnSeeTrigger> ReadyOf(Entity unit) =>
        unit.abilities.OrNone()?.Instances.Select(static ability => ability.Get<OnSeeTrigger>()).Living()
            .Where(static sense => !sense.IsSpent && sense.IsReadyFor(null)) ?? [];

    /// <summary>The smallest goes first.</summary>
    public int Priority => ability.reactionConfig.primaryPriority;

    bool IsSpent => oncePerTurn && triggeredThisTurn;

    /// <summary>Whether it is about such a unit in its user's sight.</summary>
    /// <param name="at">Where that will be; none for where it is.</param>
    /// <param name="isAlarmed">Its user will be alert by then.</param>
    public bool Answers(Entity unit, bool isMoving, Tile? at = null, bool isAlarmed = false) =>
        (!onlyWhoMoves || isMoving) && targetTypes.ValidEntityTarget(User, unit, null, at, isAlarmed);

    void OnSee(Entity seen)
    {
        if (Counts(seen, isInSight: true))
            Notice(seen);
        else if (AreSensesOff)
            // Who comes during a film is there when it ends, and nobody would tell of him again.
            Run(When(static () => !AreSensesOff, () => OnSee(seen)));
    }

    void OnLeftVision(Entity lost)
    {
        if (Counts(lost, isInSight: false) && !(onlyIfLeftVisionByMoving && StandsWhereItWasSeen(lost)))
            Notice(lost);
    }

    bool Counts(Entity unit, bool isInSight) => unit.Alive() && !InitialisationManager.initialising && !AreSensesOff
        && !IsSpent && User.vision.OrNone()?.CanSeeEntity(unit) == isInSight
        && Answers(unit, unit.movement is { IsUnderWay: true, IsBetweenTiles: false } or { exitingHiding: true })
        && !(ignoreIfEnemiesInVision && OtherEnemiesInVision(unit));

    bool OtherEnemiesInVision(Entity spotted) => User.vision!.EnemiesInVision.Exists(enemy => enemy != spotted && enemy != User);

    bool StandsWhereItWasSeen(Entity lost) => User.vision!.oldVisionData is { } before
        && before.entitiesInVision.Contains(lost) && before.allVisionTiles.Contains(lost.CurrentTile!);

    void Notice(Entity unit)
    {
        Fire(unit.Object);
        triggeredThisTurn = true;
    }
}
