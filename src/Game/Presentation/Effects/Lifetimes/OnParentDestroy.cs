/// <summary>Outlives what carries it for a while: smoke that hangs in the air when its grenade is gone.</summary>
public sealed class OnParentDestroy : Component
{
    public readonly EventList onParentDestroyed = new();

    /// <summary>The object whose end it waits for.</summary>
    public SceneObject? parent;

    /// <summary>Seconds that the object stays after that end.</summary>
    public float destroyAfter = 3;

    /// <summary>It steps out from below that object, which would else take it along.</summary>
    public bool deParentAtStart;

    float timer;
    bool once;

    protected override void OnFirstStep() => DeParent();

    public void DeParent()
    {
        if (deParentAtStart && parent.Alive())
            Object.SetParent(parent.Parent);
    }

    protected override void OnLateStep()
    {
        if (InitialisationManager.initialising || parent.Alive())
            return;
        if (!once)
        {
            once = true;
            onParentDestroyed.Raise();
        }
        timer += Time.Step;
        if (timer > destroyAfter)
            Object.Destroy();
    }
}
