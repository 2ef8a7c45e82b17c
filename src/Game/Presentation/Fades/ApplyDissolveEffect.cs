/// <summary>A second after it is put on a unit or below one, the unit's figure burns away in flakes.</summary>
public sealed class ApplyDissolveEffect : Component
{
    const float Delay = 1;

    public readonly EventList onDissolveFinish = new();

    /// <summary>How much is gone: it grows by 1 in a second, and at 1 nothing is left.</summary>
    public float dissolveValue;

    /// <summary>The effect tells that it has finished when it has counted so far.</summary>
    public float maxDissolve = 1.5f;

    protected override void OnCreate() => Run(DissolveUnit());

    public IEnumerator DissolveUnit()
    {
        var renderers = Above<Entity>().OrNone()?.AllBelow<MeshRenderer>() ?? [];
        Show(renderers, 0);
        yield return Wait.Seconds(Delay);
        for (; dissolveValue < maxDissolve; dissolveValue += Time.Step)
        {
            Show(renderers, dissolveValue);
            yield return null;
        }
        onDissolveFinish.Raise();
    }

    static void Show(List<MeshRenderer> renderers, float gone)
    {
        foreach (var renderer in renderers)
            renderer.OrNone()?.Dissolve = gone;
    }
}
