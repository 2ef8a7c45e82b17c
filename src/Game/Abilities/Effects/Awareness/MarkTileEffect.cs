namespace Game.Abilities.Effects;

/// <summary>Gives a unit the tiles of its area to search.</summary>
public sealed class MarkTileEffect : AbilityEffect
{
    public enum InvestigateTypes { Sound, BloodAndCorpses, EnemyPosition }

    /// <summary>Why the tiles are worth a search.</summary>
    public InvestigateTypes typeOfInvestigate;

    /// <summary>Who is to search; Attacker means the user, and Defender the target that this effect works on.</summary>
    public TargetType investigatingUnit;

    public override string PlainEnglish => $"{DefaultDelayText} the {investigatingUnit} will mark {AreaText}, for investigation";

    public override IEnumerator OnActivate(Target target)
    {
        if (Investigator(target).OrNone()?.Get<Unit>().OrNone() is not { user.IsAlive: true } unit)
            yield break;
        foreach (var tile in TargetsAround(target).ConvertAll(place => place.Get<Tile>()).Living())
        {
            var newSeen = new List<Entity>();
            if (IsMinded(unit, tile, newSeen))
                unit.Note(tile, typeOfInvestigate);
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

    bool IsMinded(Unit unit, Tile tile, List<Entity> newSeen) => typeOfInvestigate switch
    {
        InvestigateTypes.Sound => unit.highlightSoundTile,
        InvestigateTypes.BloodAndCorpses => FindsDead(unit, tile, newSeen),
        _ => true,
    };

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
}
