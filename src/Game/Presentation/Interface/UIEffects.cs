/// <summary>Knows which buttons are to shimmer; they draw that themselves.</summary>
public sealed class UIEffects : Component
{
    [GameSave] List<SceneObject> shimmeringPrefabs = [];

    /// <summary>None where nothing shimmers.</summary>
    public static UIEffects? Instance { get; private set; }

    protected override void OnCreate() => Instance = this;

    /// <summary>Lets a button shimmer until that has been stopped as often as started.</summary>
    public void StartShimmer(SceneObject _object) => shimmeringPrefabs.Add(_object);
    public void StopShimmer(SceneObject _object) => shimmeringPrefabs.Remove(_object);
    public bool IsGameObjectShimmering(SceneObject _object) => shimmeringPrefabs.Contains(_object);
}
