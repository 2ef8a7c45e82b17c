namespace Tarnwick;

public static class AudioExtensions
{
    /// <summary>Plays a sound as the fog lets it through: muffled where the player has been, silent where not.</summary>
    public static AudioSource? PlayWithEffects(this AudioLibrary library, Vector3 position, AudioSource? source = null)
    {
        if (library.PlayClip(position, source).OrNone() is not { } playing)
            return null;
        if (!library.ignoreFOW && Fog(Grid.Instance.OrNone()?.GetGridObject<Tile>(position)) is { } fog)
        {
            playing.Volume *= fog.ShareOfSound();
            if (fog == TileVisibilityState.Shroud)
                playing.Muffler();
        }
        return playing;
    }

    /// <summary>The fog on a tile; none where there is no tile, or no fog on it.</summary>
    public static TileVisibilityState? Fog(Tile? tile) => tile.OrNone()?.tileFOW.OrNone()?.fowState;

    /// <summary>How much of a sound comes out of such fog.</summary>
    public static float ShareOfSound(this TileVisibilityState fog) =>
        fog switch { TileVisibilityState.Blackout => 0, TileVisibilityState.Shroud => 0.5f, _ => 1 };

    /// <summary>The source's filter, which it gets when it has none.</summary>
    public static LowPassFilter Muffler(this AudioSource source) =>
        source.Get<LowPassFilter>().OrNone() ?? source.Object.Add<LowPassFilter>();

    /// <summary>Brings a source down to silence over so many game seconds; it plays on.</summary>
    public static IEnumerator FadeOut(this AudioSource? source, float seconds)
    {
        var from = source.OrNone()?.Volume ?? 0;
        for (var time = 0f; time < seconds && source.Alive(); time += Time.Step)
        {
            source.Volume = from * (1 - time / seconds);
            yield return null;
        }
        source.OrNone()?.Volume = 0;
    }
}
