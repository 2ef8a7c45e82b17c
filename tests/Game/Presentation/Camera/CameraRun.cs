/// <summary>The battle's camera over an endless empty floor, with a player who may move it.</summary>
sealed class CameraRun : IDisposable
{
    readonly TestRun run = new();

    public CameraRun()
    {
        new SceneObject("GameStateManager").Add<GameStateManager>();
        Rig = MakeRig();
        Arena.Turn(TurnManager.TurnType.Alien);
        run.Frames(2);
        LookAt(Vector3.Zero);
    }

    public SceneObject Rig { get; }
    public Vector3 Point => LookAtPointCam.Instance.LookAtPoint;

    public static SceneObject MakeRig()
    {
        new SceneObject("PlayerBindings").Add<PlayerBindings>().playerActions.BindLike(Content.Get<ActionSet>("controls/Battle"));
        return Templates.Get("cameras/Battle")!.Copy();
    }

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

    public void Hold(Key key, float seconds)
    {
        Signals.Press(key);
        run.Seconds(seconds);
        Signals.Release(key);
        run.Frames(1);
    }

    public void Frames(int count) => run.Frames(count);
    public void Seconds(float seconds) => run.Seconds(seconds);
    public void Until(Func<bool> test, float seconds) => run.Until(test, seconds);
    public void Dispose() => run.Dispose();
}
