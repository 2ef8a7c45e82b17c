/// <summary>The battle stands still for as long as its object is shown.</summary>
public sealed class HaltsBattle : Component
{
    protected override void OnEnable() => TimeManager.Instance.OrNone()?.Pause();
    protected override void OnDisable() => TimeManager.Instance.OrNone()?.UnPause();
}
