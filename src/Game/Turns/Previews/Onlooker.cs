using Game;
using Game.Abilities.Effects;
using Game.Abilities.Triggers;
using static Game.Abilities.Triggers.OnSeeTrigger;

/// <summary>
/// An enemy of some who set off together: whether they alarm him, where he will look by then, and at whom he will have shot. Their steps
/// are gone through in the order in which they will end, and each is asked of his own eyes and senses; only what he does is imagined.
/// </summary>
public sealed class Onlooker
{
    readonly Entity enemy;
    readonly EntityVision eyes;

    /// <summary>Those that would answer now.</summary>
    readonly List<OnSeeTrigger> senses;

    readonly HashSet<Entity> seen;

    /// <summary>Where those who come are at the present step.</summary>
    readonly Dictionary<Entity, Tile> places;

    /// <summary>Who has been shot by then, by him or another.</summary>
    readonly HashSet<Entity> struck;

    /// <summary>What he has yet to answer.</summary>
    readonly List<(OnSeeTrigger Sense, Entity Unit)> due = [];

    /// <summary>He sees nothing until a noise makes him look up.</summary>
    readonly bool isAtWork;

    Onlooker(Entity enemy, Dictionary<Entity, Tile> places, HashSet<Entity> struck)
    {
        (this.enemy, eyes, this.places, this.struck) = (enemy, enemy.vision!, places, struck);
        (senses, seen) = ([.. ReadyOf(enemy)], [.. eyes.lastVisionData.entitiesInVision]);
        isAtWork = !eyes.canSee && enemy.unit.OrNone()?.CivInteractTile.Alive() == true;
    }

    public bool IsAlarmed { get; private set; }

    /// <summary>Where he will look, if not where he does now.</summary>
    public Vector3? Gaze { get; private set; }

    public List<(Tile At, int Damage)> Shots { get; } = [];

    /// <summary>What each of some enemies will make of those who come.</summary>
    public static List<Onlooker> Watch(IEnumerable<Entity> enemies, IEnumerable<(Entity Unit, List<Tile> Way)> comers)
    {
        var group = comers.Where(static one => one.Unit.canBeSeen && one.Way.Count > 0).OrderBy(static one => one.Unit.arrival).ToList();
        var places = group.Where(static one => !one.Unit.hidingSpot.Alive()).ToDictionary(static one => one.Unit, static one => one.Way[0]);
        var struck = new HashSet<Entity>();
        var onlookers = enemies.Where(static enemy => enemy.vision.Alive()).Select(enemy => new Onlooker(enemy, places, struck)).ToList();
        var doors = new Stack<(Door Door, Door.DoorState State)>();
        for (var step = 0; group.Exists(one => step < one.Way.Count); step++)
        {
            var waiting = new List<(Entity Unit, List<Tile> Way)>();
            foreach (var one in group)
            {
                if (step < one.Way.Count && (step > 0 || one.Unit.hidingSpot.Alive()))
                {
                    places[one.Unit] = one.Way[step];
                    onlookers.ForEach(onlooker => onlooker.Look(one.Unit, hasMoved: true));
                }
                if (step + 1 >= one.Way.Count)
                    continue;
                // Whoever wants to go where another is about to come lets him in first, and opens his door only then.
                if (group.Exists(other => step < other.Way.Count && other.Way[step] == one.Way[step + 1]
                    && places.GetValueOrDefault(other.Unit) != other.Way[step]))
                    waiting.Add(one);
                else
                    SetOff(one.Unit, one.Way[step], one.Way[step + 1]);
            }
            foreach (var (unit, way) in waiting)
                SetOff(unit, way[step], way[step + 1]);
        }
        foreach (var (door, state) in doors)
            door.CurrentState = state;
        onlookers.FindAll(static one => one.isAtWork).ForEach(static one => one.eyes.canSee = false);
        return onlookers;

        void SetOff(Entity unit, Tile from, Tile to)
        {
            if (from.linkedDoor.OrNone() is not { } door || door.Opens(unit, from, to) is not { } opens
                // One that stands open as a group sets off shuts only when that has struck.
                || !opens && unit.isGroupAttacking && !doors.Any(moved => moved.Door == door))
                return;
            var watching = onlookers.FindAll(one => opens && one.LooksUpAt(door, from) || one.eyes.Watches(door, one.Gaze));
            // Who sees the floor there only past a low wall doesn't look anew, but sees who goes on from the door.
            if (watching.Count == 0 && !onlookers.Exists(one => one.Gaze is not null || door.Doorsteps.Exists(one.eyes.CanSeeTile)))
                return;
            doors.Push((door, door.CurrentState));
            door.CurrentState = opens ? Door.DoorState.Open : Door.DoorState.Closed;
            watching.ForEach(one => one.Look(unit, hasMoved: false));
        }
    }

    /// <summary>What one enemy will know by then; nothing of who has no eyes.</summary>
    public static (bool IsAlarmed, Vector3? Gaze) Expect(Entity enemy, List<(Entity Unit, List<Tile> Way)> comers) =>
        Watch([enemy], comers) is [var one] ? (one.IsAlarmed, one.Gaze) : default;

    /// <summary>Whether the door is the noise that disturbs him at his work. From then on he sees.</summary>
    bool LooksUpAt(Door door, Tile doorstep)
    {
        if (!isAtWork || eyes.canSee || !enemy.canHear
            || HearingSystem.Instance.OrNone()?.Reaches(enemy.CurrentTile!, door.DoorMiddle, door.soundRangeEnum, doorstep) != true)
            return false;
        (eyes.canSee, Gaze) = (true, enemy.Transform.Forward);
        return true;
    }

    /// <param name="mover">Who has come to a tile, or opens a door; none when he has turned himself.</param>
    void Look(Entity? mover, bool hasMoved)
    {
        foreach (var (unit, at) in places)
        {
            if (hasMoved && unit != mover)
                continue;
            var wasSeen = seen.Remove(unit);
            if (!eyes.WouldSee(unit, at, Gaze))
                continue;
            seen.Add(unit);
            var news = !wasSeen ? SeeType.OnEnterVision : hasMoved ? SeeType.OnMoveWithinVision : 0;
            foreach (var sense in senses.FindAll(sense => (sense.sightTriggers & news) != 0
                && sense.Answers(unit, unit == mover, at, IsAlarmed)))
            {
                due.Add((sense, unit));
                if (sense.oncePerTurn)
                    senses.Remove(sense);
            }
        }
        while (due.Count > 0)
        {
            var next = due.MinBy(static one => one.Sense.Priority);
            due.Remove(next);
            Answer(next.Sense, next.Unit);
        }
    }

    void Answer(OnSeeTrigger sense, Entity unit)
    {
        var (at, turns) = (places[unit].Transform.Position, sense.Get<RotateEffect>().Alive());
        IsAlarmed |= sense.Get<ChangeAlertStateEffect>().OrNone() is { stateToChangeTo: Unit.AlertState.Alert };
        if (sense.Get<AttackEffect>().Alive() && Shots.Count < enemy.attackActions.data.Value)
        {
            Shots.Add((places[unit],
                AttackPreview.Damage(enemy, unit, enemy.Transform.Position, isNoticed: false, isStruck: !struck.Add(unit))));
            turns |= enemy.MainAttack!.rotateToFaceDefender;
        }
        if (!turns)
            return;
        Gaze = at - enemy.Transform.Position;
        Look(null, hasMoved: false);
    }
}
