/// <summary>For trying out effects: a volume in which Space sets one off.</summary>
public abstract class TrialVolume : Component
{
    bool armed;

    protected abstract void SetOff();

    protected override void OnTriggerEnter(Collider other) => armed = true;
    protected override void OnTriggerExit(Collider other) => armed = false;

    protected override void OnStep()
    {
        if (armed && Input.Pressed(Key.Space))
            SetOff();
    }
}

public sealed class effectPlayVolume : TrialVolume
{
    /// <summary>Particles that begin anew.</summary>
    public ParticleSystem? effectToPlay;

    protected override void SetOff()
    {
        if (!effectToPlay.Alive())
            return;
        if (effectToPlay.Playing)
            effectToPlay.Clear();
        effectToPlay.Play();
    }
}

public sealed class effectSpawnVolume : TrialVolume
{
    /// <summary>The template that is copied.</summary>
    public SceneObject? effectToSpawn;

    /// <summary>The copy's place, seen from the volume, and its angles.</summary>
    public Vector3 spawnPosition, spawnRotation;

    protected override void SetOff() =>
        effectToSpawn.OrNone()?.Copy(Transform.Position + spawnPosition, Maths.FromAngles(spawnRotation));
}

/// <summary>For trying out effects: Enter switches a lamp.</summary>
public sealed class toggleLight : Component
{
    /// <summary>The lamp.</summary>
    public SceneObject? playerLight;

    bool lightOn;

    protected override void OnStep()
    {
        if (Input.Pressed(Key.Enter))
            playerLight.OrNone()?.SetActive(lightOn = !lightOn);
    }
}
