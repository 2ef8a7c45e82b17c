/// <summary>Slides its object out and back like a piston, with a sound in each stroke if it has one.</summary>
public sealed class SinTranslate : Component
{
    /// <summary>The way from where the object stands to the far end, in the world.</summary>
    public Vector3 direction;

    /// <summary>How many strokes the piston makes in a second.</summary>
    public float speed = 1;

    /// <summary>Copies of the piston don't move in step.</summary>
    public bool randomStartOffset = true;

    /// <summary>When in the stroke the sound comes: 0.5 is at the far end.</summary>
    public float soundOffset;

    /// <summary>The sound of a stroke; the piston is silent unless this has clips.</summary>
    public AudioLibrary? audioLib;

    /// <summary>The first emitter below this object makes the sound.</summary>
    public SceneObject? rootGO;

    /// <summary>The piston runs.</summary>
    [GameSave] public bool allowMovement = true;

    EnvironmentAudio? envAudio;
    Vector3 start;

    // In strokes, and as a double: a float would stutter after some hours.
    double phase, nextSound;

    public void AllowMovement(bool allow) => allowMovement = allow;

    protected override void OnCreate()
    {
        start = Transform.Position;
        phase = randomStartOffset ? Whim.Share() : 0;
        nextSound = 1 + soundOffset;
        if (audioLib.OrNone() is { clips.Count: > 0 })
            envAudio = rootGO.OrNone()?.Below<EnvironmentAudio>();
    }

    protected override void OnStep()
    {
        if (!allowMovement)
            return;
        Transform.Position = start + direction * (float)(0.5 - 0.5 * Math.Cos(phase * Math.Tau));
        phase += Time.Step * speed;
        if (phase <= nextSound)
            return;
        nextSound = Math.Floor(phase) + 1 + soundOffset;
        envAudio.OrNone()?.PlaySource();
    }
}
