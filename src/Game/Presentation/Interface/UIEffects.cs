/// <summary>Knows which buttons are to shimmer; they draw that themselves.</summary>
public sealed class UIEffects : Component
{
    [GameSave] List<SceneObject> shimmeringPrefabs = [];

    /// <summary>None where nothing shimmers.</summary>
    public static UIEffects? Instance { get; private set; }

    protected override void OnCreate() => Instance = this;

    /// <summary>Lets a button shimmer until that has been stopped as often as started.</summary>
    public void StartShimmer(SceneObject thing) => shimmeringPrefabs.Add(thing);
    public void StopShimmer(SceneObject thing) => shimmeringPrefabs.Remove(thing);
    public bool IsGameObjectShimmering(SceneObject thing) => shimmeringPrefabs.Contains(thing);
}
