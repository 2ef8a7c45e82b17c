/// <summary>Its object goes after a while.</summary>
public sealed class DestroyEffectAfterTime : Component
{
    /// <summary>Seconds that it has left.</summary>
    public float timer = 5;

    protected override void OnStep()
    {
        timer -= Time.Step;
        if (timer <= 0)
            Object.Destroy();
    }
}
