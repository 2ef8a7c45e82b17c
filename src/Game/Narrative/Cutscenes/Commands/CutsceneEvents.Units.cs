using Game;
using Game.Abilities;

// Commands for the actors. What takes time runs beside the clip, which waits for none of it.
public sealed partial class CutsceneEvents
{
    public void KillUnit(int actor) => Kill(actor, attacker: null);
    public void KillUnitCinematic(int actor) => Kill(actor, attacker: cutscene.Object);
    public void ExileUnit(int actor) => Listed(actor).OrNone()?.Exile();

    public void SetToCalm(string target) => SetAlertState(target, Unit.AlertState.Calm);
    public void SetToSuspicious(string target) => SetAlertState(target, Unit.AlertState.Suspicious);

    /// <summary>Alarms an actor; with "Actor0 No" nobody reacts to it.</summary>
    public void SetToAlert(string target) => SetAlertState(target, Unit.AlertState.Alert,
        allowsReactions: AnimationEventInfo.Parse(target).animationState is not ("No" or "no" or "NO"));

    public void ChangeActorVisionConeState(ClipEvent call) =>
        Owner(call.Text).OrNone()?.vision.OrNone()?.ShowVisionCone = call.Int > 0;

    public void IsObstructionTrue(string target) => Owner(target).OrNone()?.movement.isObstruction = true;
    public void IsObstructionFalse(string target) => Owner(target).OrNone()?.movement.isObstruction = false;
    public void StartParticle(string text) => Owner(text).OrNone()?.AniController.OrNone()?.Mec_StartParticle(Word(text));
    public void StopParticle(string text) => Owner(text).OrNone()?.AniController.OrNone()?.Mec_StopParticle(Word(text));

    /// <summary>The rig takes his place and heading, for a scene that may play anywhere.</summary>
    public void StandAtActor(int actor)
    {
        if (Listed(actor).OrNone() is { } unit)
            (Transform.Position, Transform.Rotation) = (unit.Transform.Position, unit.Transform.Rotation);
    }

    public void TeleportUnit(string text)
    {
        if (Errand(text) is var (unit, goal))
            unit.movement.TeleportUnit(goal.Transform);
    }

    /// <summary>"Actor0 Desk": he walks there and turns as it stands.</summary>
    public void MoveUnit(string text)
    {
        if (Errand(text) is var (unit, goal) && TileUnder(goal).OrNone() is { } tile)
            cutscene.Run(Walk(unit, tile, goal.Transform.Forward));
    }

    public void RotateUnitToFaceObject(string text)
    {
        if (Errand(text) is var (unit, goal) && TileUnder(goal).Alive())
            cutscene.Run(Face(unit, goal.Transform.Position - unit.Transform.Position));
    }

    /// <summary>"Actor0 %Name%": he uses it on himself.</summary>
    public void UseAbility(string text)
    {
        if (AnimationEventInfo.AbilityName(text) is { Length: > 0 } name && Owner(text).OrNone() is { } unit
            && unit.abilities.OrNone()?.GetFirstAbilityInstance(name).OrNone() is { } ability)
            cutscene.Run(Use(ability, [new(unit.Object, TargetType.User)]));
    }

    static string Word(string text) => AnimationEventInfo.Parse(text).animationState ?? "";
    static Tile? TileUnder(SceneObject place) => place.Get<GridObject>().OrNone()?.tile;
    static IEnumerator Face(Entity unit, Vector3 way) => unit.rotation.RotateToFace(EntityRotation.RotationMethod.Smart, way);

    static IEnumerator Walk(Entity unit, Tile tile, Vector3 facing)
    {
        while (unit.Alive() && unit.movement.IsMoving)
            yield return null;
        if (unit.OrNone()?.actions.OrNone() is { } actions)
            yield return actions.DoAction(DefaultActions.Instance.move, tile.Object);
        if (unit.Alive())
            yield return Face(unit, facing);
    }

    static IEnumerator Use(Ability ability, List<Target> targets)
    {
        if (!ability.IsUsableWithTargets(targets))
            yield break;
        ability.OnActivate(targets);
        while (Reactions.Instance.OrNone() is { queue.Count: > 0 } reactions)
        {
            yield return reactions.HandleReactions();
            yield return Wait.RealSeconds(1);
        }
    }

    Animator? Figure(int actor) => cutscene.entAnimators.GetSafe(actor);
    Entity? Owner(int figure) => Figure(figure).OrNone()?.Above<Entity>();
    Entity? Owner(string text) => Owner(AnimationEventInfo.Parse(text).ActorIndex);
    Entity? Actor(int index) => cutscene.actors.GetSafe(index).OrNone()?.Above<Entity>();

    Entity? Listed(int index)
    {
        if (index < 0 || index >= cutscene.actors.Count)
            Log.Error("Unit index exceeds the list count.");
        return Actor(index);
    }

    (Entity, SceneObject)? Errand(string text) => AnimationEventInfo.Parse(text) is var info
        && Actor(info.ActorIndex).OrNone() is { } unit && Extra(info.animationState).OrNone() is { } goal ? (unit, goal) : null;

    void Kill(int index, SceneObject? attacker)
    {
        if (Listed(index).OrNone() is { } unit)
            unit.Damage(new(unit.health.max.Value, DamageType.None, attacker, unit.Object, cutscene.Object,
                _ignoreArmour: true, _isRetaliation: false, _damagingWeapon: null));
    }

    void SetAlertState(string target, Unit.AlertState state, bool allowsReactions = true)
    {
        if (string.IsNullOrWhiteSpace(target))
            Log.Error($"SetActorTo{state} in {cutscene.Name} has no actor passed in");
        if (Owner(target).OrNone()?.unit.OrNone() is not { } unit)
            return;
        Reactions.Instance.OrNone()?.allowReactionAdding = allowsReactions;
        unit.SetAlertState(state, allowInterrupt: false);
        Reactions.Instance.OrNone()?.allowReactionAdding = true;
    }
}
