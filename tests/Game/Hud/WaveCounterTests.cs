using Game;
using ZORV_HORDE;

public sealed class WaveCounterTests
{
    static string Counters => string.Join('|', HUD.Instance!.Object.Find("Waves/Counters")!.AllBelow<Label>()
        .Select(label => label.Text));

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void A_saved_battle_comes_back_with_its_counters_and_they_go_on_counting(int rounds)
    {
        using var map = new WaveMap();
        for (var round = 0; round < rounds; round++)
            map.PlayRound();
        var saved = Counters;

        map.Reload();
        Assert.Equal(saved, Counters);
        HordeManager.Instance!.PlayerEntity!.Get<SpawnConfig>()!.SpawnLimit = 8;
        Assert.EndsWith($"|{WaveMap.Humans.Count}|1|/|9", Counters, StringComparison.Ordinal);
    }
}
