// Commands for sound and music. The event's object is a template with a library on it.
public sealed partial class CutsceneEvents
{
    static BackgroundMusicManager? Music => BackgroundMusicManager.Instance;

    public void StopAudio(string library) => SFXAudioManager.Instance.OrNone()?.StopSFX(library);
    public void StopMusic() => Music.OrNone()?.FadeOutBGM(true);
    public void StopMusicImmediate() => Music.OrNone()?.StopBGM(true);
    public void FadeOutMusic(float seconds) => Music.OrNone()?.FadeOutBGM(seconds);

    public void StartMusic(SceneObject? piece)
    {
        if (Piece(piece).OrNone() is { } library)
            Music.OrNone()?.StartBGM(library, 0, 1);
    }

    public void FadeInMusic(SceneObject? piece) => Music.OrNone()?.ChangeBGM(Piece(piece));

    /// <summary>Plays a sound at the object or actor that the text names, else at the cutscene.</summary>
    public void PlayAudio(ClipEvent call)
    {
        if (CutsceneManager.IsCutsceneSkipping || call.Object.OrNone()?.Get<AudioLibrary>().OrNone() is not { } library)
            return;
        var place = Extra(call.Text).OrNone()
            ?? cutscene.actors.FindLast(actor => actor.Alive() && actor.Name == call.Text).OrNone() ?? cutscene.Object;
        library.PlayWithEffects(place.Transform.Position).OrNone()?.Object.Reset(place);
    }

    static AudioLibrary? Piece(SceneObject? template) =>
        template.OrNone()?.Get<AudioLibrary>().OrNone() is { IsMusic: true } piece ? piece : null;
}
