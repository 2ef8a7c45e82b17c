/// <summary>Marks the tile above it in the tree, whichever that is when the game starts.</summary>
public sealed class TutTile : TutObject
{
    protected override void OnFirstStep()
    {
        if (InitialisationManager.Instance.Alive())
            InitialisationManager.Instance.onGameStartEvery.Add(GetObject);
        // One that is first switched on for its step has missed the start.
        if (!InitialisationManager.initialising)
            GetObject();
    }

    public override void GetObject() => go = Above<Tile>().OrNone()?.Object;
}
