/// <summary>Its object goes after a while.</summary>
public sealed class DestroyEffectAfterTime : Component
{
    /// <summary>Seconds until the object goes.</summary>
    public float timer = 5;

    protected override void OnStep()
    {
        timer -= Time.Step;
        if (timer <= 0)
            Object.Destroy();
    }
}
