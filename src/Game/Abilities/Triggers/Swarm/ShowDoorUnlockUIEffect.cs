using Game.Abilities.Triggers;
using Game.Actions;
using ZORV_HORDE.Environment;

namespace Game.Abilities.Effects;

/// <summary>Asks the player whether to pay for the locked door at which its user stands, or says that biomass is short.</summary>
public sealed class ShowDoorUnlockUIEffect : AbilityEffect
{
    /// <summary>
    /// Reaching a door is told within the last step of the walk, before a pile there is eaten. Who only comes to strike, to hide or to
    /// eat, or is born there, wants nothing of the door.
    /// </summary>
    bool HasBeenSentHere => User!.actions.OrNone()?.activeActions is [MoveAction or ExitHidingSpot, ..] and [.., MoveAction walk]
        && walk.Destination.OrNone() is { } end && end == User.CurrentTile
        && !end.gridObject.GetRelativeGridObjectWithComponentInParent<Entity>(test: static unit =>
            unit.faction == Faction.Alien && !unit.isExiled && unit.HasLabel("Pile")).Alive();

    /// <summary>Where no lock is for sale, the rest of its ability offers nothing either.</summary>
    public override bool IsUsableWithTargets(List<Target>? targets) => EnvironmentManager.Instance.Alive();

    public override IEnumerator OnActivate(Target target)
    {
        // Whoever uses it himself stands there and wants to know.
        if (!HasBeenSentHere && (Get<OnDoorReachTrigger>().Alive() || User!.movement.IsMoving))
            yield break;
        // Before the walk is over, many may shoot at who came.
        yield return Wait.Until(() => !User.Alive() || !User.movement.IsUnderWay, 60, $"{User} to come to a locked door");
        if (User.Alive() && User.IsAlive)
            Ask(User);
    }

    /// <summary>Asks for the door at which a unit stands.</summary>
    public static void Ask(Entity unit)
    {
        if (EnvironmentManager.Instance.OrNone() is not { } map || HUD.Instance.OrNone()?.doorUnlockPanel.OrNone() is not { } panel)
            return;
        var price = map.GetUnlockSectionCost();
        if (BiomassManager.Instance.globalBiomass.Value < price)
            panel.ShowPovertyPromptUI(price);
        else if (unit.CurrentTile.OrNone()?.linkedDoor.OrNone() is { isLocked: true } door)
            panel.ShowUnlockUI(unit, door, price);
    }
}
