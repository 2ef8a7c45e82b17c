/// <summary>What somebody has dropped in play. A load makes it anew, and it has to come under the fog of its tile again.</summary>
public sealed class DroppedProp : GameBehaviour
{
    public override Task OnPostLoad()
    {
        if (InitialisationManager.initialising)
            Get<GridObject>().OrNone()?.tile.OrNone()?.tileFOW.Cover(Object);
        return base.OnPostLoad();
    }
}
