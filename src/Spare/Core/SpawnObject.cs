/// <summary>Puts a copy of its first entry at one of several places.</summary>
public sealed class SpawnObject : Component
{
    public sealed class Entry
    {
        public string name = "";
        public SceneObject? prefab;
    }

    /// <summary>Each is as likely; the copy comes a metre from it, the way this object faces.</summary>
    public List<Transform> spawnPoints = [];

    /// <summary>Move the one to be tried to the top.</summary>
    public List<Entry> entities = [];

    public Entry? chosenEntity { get; private set; }

    protected override void OnFirstStep()
    {
        Log.Info("Spawning Object");
        chosenEntity = entities.FirstOrDefault();
        if (chosenEntity?.prefab.OrNone() is { } template && spawnPoints.Rand().OrNone() is { } point)
            template.Copy(point.Position + Transform.Forward, point.Rotation);
    }
}
