// Commands for sound and music. The event's object is a template with a library on it.
public sealed partial class CutsceneEvents
{
    static BackgroundMusicManager? Music => BackgroundMusicManager.Instance;

    public void StopAudio(string _library) => SFXAudioManager.Instance.OrNone()?.StopSFX(_library);
    public void StopMusic() => Music.OrNone()?.FadeOutBGM(true);
    public void StopMusicImmediate() => Music.OrNone()?.StopBGM(true);
    public void FadeOutMusic(float _seconds) => Music.OrNone()?.FadeOutBGM(_seconds);

    public void StartMusic(SceneObject? _piece)
    {
        if (Piece(_piece).OrNone() is { } piece)
            Music.OrNone()?.StartBGM(piece, 0, 1);
    }

    public void FadeInMusic(SceneObject? _piece) => Music.OrNone()?.ChangeBGM(Piece(_piece));

    /// <summary>Plays a sound at the object or actor that the text names, else at the cutscene.</summary>
    public void PlayAudio(ClipEvent _event)
    {
        if (CutsceneManager.IsCutsceneSkipping || _event.Object.OrNone()?.Get<AudioLibrary>().OrNone() is not { } library)
            return;
        var place = Extra(_event.Text).OrNone()
            ?? cutscene.actors.FindLast(actor => actor.Alive() && actor.Name == _event.Text).OrNone() ?? cutscene.Object;
        library.PlayWithEffects(place.Transform.Position).OrNone()?.Object.Reset(place);
    }

    static AudioLibrary? Piece(SceneObject? template) =>
        template.OrNone()?.Get<AudioLibrary>().OrNone() is { IsMusic: true } piece ? piece : null;
}
