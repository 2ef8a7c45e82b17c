namespace Tarnwick;

public static class AudioExtensions
{
    /// <summary>Plays a sound as the fog lets it through: muffled where the player has been, silent where not.</summary>
    public static AudioSource? PlayWithEffects(this AudioLibrary library, Vector3 position, AudioSource? source = null)
    {
        var tile = Grid.Instance.OrNone()?.GetGridObject<Tile>(position);
        if (!(library.PlayClip(position, source) is var playing && playing.Alive()))
            return null;
        if (library.ignoreFOW || !tile.Alive() || !tile.tileFOW.Alive())
            return playing;
        if (tile.tileFOW.fowState == TileVisibilityState.Shroud)
        {
            playing.Volume *= 0.5f;
            if (!playing.Get<LowPassFilter>().Alive())
                playing.Object.Add<LowPassFilter>();
        }
        else if (tile.tileFOW.fowState == TileVisibilityState.Blackout)
        {
            playing.Volume = 0;
        }
        return playing;
    }
}
