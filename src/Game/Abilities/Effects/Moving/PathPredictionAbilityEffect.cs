using Game.Actions;

namespace Game.Abilities.Effects;

/// <summary>Shows, while the player aims at a unit, the way on which its user would get within range of it.</summary>
public sealed class PathPredictionAbilityEffect : AbilityEffect
{
    /// <summary>The way to the last unit that was aimed at.</summary>
    public List<PathNode>? Path { get; private set; } = [];

    public override string PlainEnglish => "When an ability with this effect is activated, and it requires a pick target, "
        + $"this effect will predict a path between the User and the {AoE.origin}.";

    /// <summary>Without an activation of its own it would count as unfit for abilities that are aimed.</summary>
    public override IEnumerator OnActivate(Target target) { yield break; }

    public override void OnChangePickTarget(SceneObject? target)
    {
        Log.Info($"Change Pick target{target}");
        if (!target.Alive())
            PathPrediction.HidePath();
        else if (target.Get<Entity>().OrNone() is { } defender && User!.MainAttack.OrNone() is { } attack
            && (Path = Get<MoveEffect>().OrNone()?.WayTo(target)
                ?? Attack.PathToAttack(User, defender, attack)) is { Count: > 1 })
            PathPrediction.Instance.OrNone()?.PredictPath(User, Path);
    }

    public override void OnEndPickTargets() => PathPrediction.HidePath();
}
