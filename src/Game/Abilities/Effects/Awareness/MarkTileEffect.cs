namespace Game.Abilities.Effects;

/// <summary>Gives a unit the tiles of its area to search: the nearest first, and any other lead before a sound.</summary>
public sealed class MarkTileEffect : AbilityEffect
{
    public enum InvestigateTypes { Sound, BloodAndCorpses, EnemyPosition }

    /// <summary>Why the tiles are worth a search.</summary>
    public InvestigateTypes typeOfInvestigate;

    /// <summary>Who is to search; Attacker means the user, and Defender the target that this effect works on.</summary>
    public TargetType investigatingUnit;

    public override string PlainEnglish => $"{DefaultDelayText} the {investigatingUnit} will mark {AreaText}, for investigation";

    public override IEnumerator OnActivate(Target _target)
    {
        if (Investigator(_target).OrNone()?.Get<Unit>().OrNone() is not { user.IsAlive: true } unit)
            yield break;
        foreach (var tile in TargetsAround(_target).ConvertAll(place => place.Get<Tile>()).Living())
        {
            var newSeen = new List<Entity>();
            if (IsNewLead(unit, tile, newSeen))
            {
                unit.investigateTileDict[tile] = typeOfInvestigate;
                Queue(unit, tile);
            }
            unit.OnUpdatedInvestigate(newSeen);
        }
    }

    SceneObject? Investigator(Target target) => investigatingUnit switch
    {
        TargetType.User or TargetType.Attacker => User.OrNone()?.Object,
        TargetType.PickTarget => Ability!.pickTarget?.targetGO,
        TargetType.Defender => target.targetGO,
        TargetType.TriggerTarget => Ability!.triggerTarget?.targetGO,
        _ => null,
    };

    /// <summary>Leads that the new one replaces are dropped.</summary>
    bool IsNewLead(Unit unit, Tile tile, List<Entity> newSeen)
    {
        var leads = unit.investigateTileDict;
        if (typeOfInvestigate == InvestigateTypes.BloodAndCorpses)
        {
            if (!FindsDead(unit, tile, newSeen) || leads.GetValueOrDefault(tile) == InvestigateTypes.BloodAndCorpses)
                return false;
            Drop(unit, tile);
            return true;
        }
        if (leads.ContainsKey(tile))
            return false;
        if (typeOfInvestigate == InvestigateTypes.EnemyPosition)
            return true;
        if (!unit.highlightSoundTile)
            return false;
        // It follows one sound at a time.
        foreach (var (old, why) in leads.ToArray())
            if (why == InvestigateTypes.Sound || !old.Alive())
                Drop(unit, old);
        return true;
    }

    static void Drop(Unit unit, Tile tile)
    {
        unit.investigateTileDict.Remove(tile);
        unit.investigateTileList.Remove(tile);
    }

    /// <summary>
    /// Somebody lies there whom it hasn't seen yet, and the last of those who lie there is of a kind that it minds.
    /// </summary>
    static bool FindsDead(Unit unit, Tile tile, List<Entity> newSeen)
    {
        GlobalEventsManager.Instance.onReactToblood.Raise(unit.user);
        var isMinded = false;
        foreach (var dead in tile.gridObject.GetRelativeGridObjectsWithComponentInParent<Entity>(
            test: entity => !entity.isExiled && entity.Object.Active && !entity.IsAlive).Distinct())
        {
            var isBlood = dead.HasLabel("Remains");
            isMinded = isBlood ? unit.highlightBloodTile : unit.highlightCorpseTile;
            if ((isBlood ? unit.remainsSeen : unit.corpsesSeen).Contains(dead))
                continue;
            if (!isBlood)
                Log.Info("New Corpse Added");
            newSeen.Add(dead);
        }
        return isMinded && newSeen.Count > 0;
    }

    void Queue(Unit unit, Tile tile)
    {
        if (unit.user.CurrentTile.OrNone() is not { } here || tile == here || !tile.CanBeInvestigated)
            return;
        var order = unit.investigateTileList;
        var distance = DistanceTo(tile);
        var notNearer = order.FindIndex(other => DistanceTo(other) >= distance);
        var outranksFirst = typeOfInvestigate != InvestigateTypes.Sound && order is [var first, ..]
            && unit.investigateTileDict.TryGetValue(first, out var why) && why == InvestigateTypes.Sound;
        order.Insert(outranksFirst ? 0
            : notNearer < 0 ? order.Count
            : DistanceTo(order[notNearer]) == distance ? notNearer + 1
            : notNearer, tile);

        float DistanceTo(Tile other) => Vector3.Distance(here.Transform.Position, other.Transform.Position);
    }
}
