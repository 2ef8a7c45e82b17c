/// <summary>Goes off, once, when a unit's health passes a share of the most that it can have.</summary>
public sealed class HealthValueTrigger : Trigger
{
    public enum Operator { GreaterThan, GreaterOrEqual, LessThan, LessOrEqual, Equal }

    /// <summary>Whose health is watched.</summary>
    public Entity? entity;

    /// <summary>How the new health is compared.</summary>
    public Operator operation;

    /// <summary>The share of the unit's full health with which the new health is compared, rounded down.</summary>
    public float percentage;

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if (entity.OrNone()?.health.data is { } health)
            Listen(health.onValueChanged, TriggerCheck);
    }

    protected override void OnDisable() => StopListening();

    public void TriggerCheck(int old, int now)
    {
        if (!triggered && Object.ActiveSelf && entity.Alive()
            && operation.Holds(now, (int)MathF.Floor(percentage * entity.health.max.Value / 100)))
            SetOffTrigger();
    }
}
