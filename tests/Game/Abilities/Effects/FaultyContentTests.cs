using Game.Abilities.Effects;
using static ProvingGround;

/// <summary>Content that is wrong stops no battle, and doesn't go unnoticed.</summary>
public sealed class FaultyContentTests
{
    [Fact]
    public void A_sound_without_an_end_is_waited_for_ten_seconds()
    {
        var mix = File.ReadAllText(Path.Combine(Content.Folder, "mix", "Mix.yaml"));
        using var ground = new ProvingGround(("mix/Mix", mix.Replace("\nevents:", "\nevents:\n  Hum: sounds/rooms/Dark")));
        var grunt = ground.Dummy("Grunt", 2, 2);

        var effect = Cast<EventAudioEffect>(grunt, grunt, sound => (sound.audioEvent, sound.waitForFinish) = (new("Hum"), true));
        ground.Run.Seconds(9.9f);
        Assert.True(effect.InUse);
        ground.Run.Seconds(0.2f);

        Assert.False(effect.InUse);
    }

    [Fact]
    public void A_pile_that_cant_be_made_is_told_of()
    {
        using var ground = new ProvingGround(("BiomassPile", "tag: Fog"));

        ground.Use(ground.Place("Husk", 2, 2), "Slough");
        ground.Run.Frames(2);

        Assert.Contains("BiomassPile", Assert.Single(ground.Run.TakeErrors()));
    }
}
