/// <summary>Shows that something helps a unit, and that something harms it.</summary>
public sealed class BuffArrows : OverheadPiece
{
    /// <summary>The two signs.</summary>
    public Picture buffArrow = null!, debuffArrow = null!;

    protected override void SetUp()
    {
        var events = entity.events;
        On.Add(events.onSelected, UpdateArrows);
        On.Add(events.onDeselected, UpdateArrows);
        On.Add(events.onAbilityEffectEnd, (_, _, _) => UpdateArrows());
        var uses = new[] { events.onAbilityActivate, events.onAbilityBegin, events.onAbilityExpire, events.onAbilityFinish };
        foreach (var news in uses)
            On.Add(news, (_, _, _) => UpdateArrows());
        // One that has run out goes when a turn starts, after its last news.
        On.TurnStart(_ => After(0, UpdateArrows));
        On.GameStart(UpdateArrows);
        UpdateArrows();
    }

    protected override void OnEnable() => UpdateArrows();

    public void UpdateArrows()
    {
        var abilities = entity.OrNone()?.abilities.OrNone()?.Instances ?? [];
        buffArrow.enabled = abilities.Exists(static ability => ability.IsBuff && ability.ShouldDisplayInPassives);
        debuffArrow.enabled = abilities.Exists(static ability => ability.IsDebuff && ability.ShouldDisplayInPassives);
    }
}
