using Game;
using Game.Actions;
using Tarnwick;

/// <summary>A line for whoever is new to the game: what the next click would do.</summary>
public sealed class BattleHints : Component
{
    public enum Hint
    {
        None, Select, Order, Spent, EndTurn, Walk, TooFar, Unseen, Attack, OutOfReach, CannotAttack,
        Door, Locked, Hide, CannotHide, InLocker, InVent, Crawl, Pick,
    }

    public sealed class Words
    {
        public Hint when;

        /// <summary>A term.</summary>
        public string say = "";
    }

    /// <summary>A case without words shows no hint.</summary>
    public List<Words> words = [];

    public Label hint = null!;

    (SceneObject? Selected, SceneObject? Pointed, bool MayAct, bool IsPicking) shownFor;

    public Hint Shown { get; private set; }

    string Saying
    {
        get
        {
            foreach (var entry in words)
                if (entry.when == Shown)
                    return LocaliseUtil.GetTerm(entry.say);
            return "";
        }
    }

    protected override void OnLateStep()
    {
        var taps = FindInteractableObjects.Instance;
        var mayAct = TurnManager.Instance.waitsForPlayer && !TurnManager.IsSomeoneDoingSomething;
        var isPicking = !mayAct && AbilityUse.IsPicking;
        if (shownFor == (taps.Selectable, taps.Interactable, mayAct, isPicking))
            return;
        shownFor = (taps.Selectable, taps.Interactable, mayAct, isPicking);
        Shown = mayAct ? Choose(taps.Selectable.OrNone(), taps.Interactable.OrNone()) : isPicking ? Hint.Pick : Hint.None;
        hint.Text = Saying;
        hint.Object.Parent!.SetActive(hint.Text != "");
    }

    static Hint Choose(SceneObject? selected, SceneObject? pointed)
    {
        if (pointed.OrNone()?.Get<Door>().OrNone() is { isLocked: true })
            return Hint.Locked;
        if (FindInteractableObjects.UnitOf(selected).OrNone() is not { } unit || unit.turn != TurnManager.currentTurn)
            return Hint.Select;
        if (pointed.Alive() && pointed != selected && About(pointed, unit) is not Hint.None and var about)
            return about;
        return !LifeformManager.Instance.AllEntities.Exists(CanStillAct) ? Hint.EndTurn
            : !unit.HasAP ? Hint.Spent
            : IsInVent(unit) ? Hint.InVent
            : unit.hidingSpot.Alive() ? Hint.InLocker
            : Hint.Order;
    }

    static bool IsInVent(Entity unit) => unit.hidingSpot.Alive() && unit.hidingSpot.vent.Alive();

    static bool CanStillAct(Entity unit) => unit.Alive() && unit.IsAlive && unit.turn == TurnManager.currentTurn
        && unit.HasAP && unit.commands.OrNone() is { isControllable: true };

    static Hint About(SceneObject pointed, Entity unit)
    {
        if (pointed.Get<Tile>().OrNone() is { InRoom: true } tile && unit.HasAP && tile != unit.CurrentTile)
            return PathPrediction.Instance.EndTile == tile ? Hint.Walk
                : FogOfWarManager.SwarmerSeeTile(tile) ? Hint.TooFar
                : Hint.Unseen;
        if (pointed.Get<Entity>().OrNone() is { } enemy && unit.IsMyEnemy(enemy, true))
            return unit.MainAttack.OrNone() is not { } attack || !Attack.CanPay(unit, attack) ? Hint.CannotAttack
                : Attack.PathToAttack(unit, enemy, attack) is null ? Hint.OutOfReach
                : Hint.Attack;
        if (pointed.Get<HidingSpot>().Alive())
            return IsInVent(unit) && pointed.Get<Vent>().Alive() ? Hint.Crawl
                : unit.commands!.CanUseActionType(EntityCommands.ActionType.EnterHidingSpot, pointed) ? Hint.Hide
                : Hint.CannotHide;
        return pointed.Get<Door>().Alive() ? Hint.Door : Hint.None;
    }
}
