/// <summary>Lets a save keep that the clip player at or below it has played: after a load its clips are posed at their start.</summary>
public sealed class AnimationSave : GameBehaviour
{
    ClipPlayer? ani;

    /// <summary>All of the player's clips by name, once one of them has come to its end; empty before.</summary>
    [GameSave] public Dictionary<string, float> StateTimes { get; set; } = [];

    protected override void OnCreate()
    {
        base.OnCreate();
        ani = Below<ClipPlayer>();
    }

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if (!ani.Alive())
            return;
        foreach (var name in StateTimes.Keys)
            ani.Sample(name, 0);
        ani.WhenEnded.Add(SaveAnimationPlayed);
    }

    void SaveAnimationPlayed(Clip ended)
    {
        foreach (var clip in ani!.Clips)
            StateTimes.TryAdd(clip.Name, clip == ended ? clip.Length : 0);
    }
}
