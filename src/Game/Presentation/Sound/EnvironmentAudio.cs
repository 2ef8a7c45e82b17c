/// <summary>Something that hums, drips or rattles.</summary>
public sealed class EnvironmentAudio : GameBehaviour
{
    public AudioLibrary? audioLib;

    [GameSave] public bool isPlaying;

    public void PlaySource()
    {
        if (!audioLib.Alive())
            return;
        isPlaying = true;
        audioLib.PlayClip(Transform.Position).OrNone()?.Object.SetParent(Object);
    }
}
