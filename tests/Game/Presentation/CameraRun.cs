/// <summary>The battle's camera over an endless empty floor.</summary>
sealed class CameraRun : IDisposable
{
    readonly TestRun run = new();

    public CameraRun()
    {
        new SceneObject("GameStateManager").Add<GameStateManager>();
        new SceneObject("PlayerBindings").Add<PlayerBindings>().playerActions = ActionSet.Read(Content.Read("controls/Battle"));
        Templates.Get("cameras/Battle")!.Copy();
        run.Frames(1);
        LookAt(Vector3.Zero);
    }

    public Vector3 Point => LookAtPointCam.Instance.LookAtPoint;

    public void LookAt(Vector3 point)
    {
        LookAtPointCam.Instance.LookAtPoint = point;
        run.Frames(1);
    }

    public Entity Place(float x, float z, Faction faction = Faction.Human)
    {
        var unit = new SceneObject("Someone").Add<Entity>();
        unit.faction = faction;
        unit.SetHealth(1);
        unit.Transform.Position = new(x, 0, z);
        return unit;
    }

    public void Frames(int count) => run.Frames(count);
    public void Seconds(float seconds) => run.Seconds(seconds);
    public void Until(Func<bool> test, float seconds) => run.Until(test, seconds);
    public void Dispose() => run.Dispose();
}
