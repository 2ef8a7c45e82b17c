using Game.Abilities;
using Game.Actions;

static class MindTrials
{
    /// <summary>Gives the unit a way of playing.</summary>
    public static T Mind<T>(this Trial trial, Entity unit) where T : EntityAI, new()
    {
        var actions = trial.Arena.Actions;
        actions.patrolAction = actions.patrolAction.OrNone() ?? Arena.Template<EntityPatrolAction>(isPersistent: true);
        actions.flee = Arena.Template<EntityFleeAction>();
        unit.unit!.showInvestigateTile = unit.unit.showLastEnemyTile = true;
        var template = Trial.Template(name: typeof(T).Name);
        template.Object.Add<T>();
        return unit.abilities!.CreateAbility(template)!.Get<T>()!;
    }

    /// <summary>One turn with the points that the unit has now.</summary>
    public static void Play(this Trial trial, Entity unit)
    {
        Arena.Turn(TurnManager.TurnType.Human);
        var turn = Reactions.Instance.Run(unit.Below<EntityAI>()!.DoTurn(unit));
        trial.Arena.Until(() => turn.IsDone, seconds: 30);
    }
}
