/// <summary>Throws a heap of pieces, and clears them away after a while.</summary>
public sealed class ExplodeObjects : Component
{
    /// <summary>The pieces. Those with a Body fly: switch it off, so that they lie still until then.</summary>
    public List<SceneObject> gameObjects = [];

    /// <summary>The force that throws the pieces: newtons, for one step of physics.</summary>
    public float thrust = 5;

    /// <summary>Seconds that the pieces stay; they fade in half as many.</summary>
    public float timeToFade = 5;

    /// <summary>Metres within which a blast moves the pieces.</summary>
    public float explosionRadius = 1;

    /// <summary>Seconds until the pieces are gone for good.</summary>
    public float timeToDestroy = 5;

    /// <summary>Whether the pieces fade, and whether they go.</summary>
    public bool fade = true, destroyAfterTime;

    /// <summary>The heap goes off when it comes to life: forwards, or as a blast if the second is set too.</summary>
    public bool explodeAtStart, explodeRadiusAtStart;

    protected override void OnFirstStep()
    {
        if (explodeAtStart && explodeRadiusAtStart)
            ExplodeRadius();
        else if (explodeAtStart)
            Explode();
    }

    public void Explode() => Throw(body => body.AddForce(Transform.Forward * thrust));
    public void ExplodeRadius() => Throw(body => body.AddExplosionForce(thrust, Transform.Position, explosionRadius));

    void Throw(Action<Body> push)
    {
        foreach (var piece in gameObjects.Living())
        {
            if (piece.Get<Body>().OrNone() is { } body)
                push(body);
            if (fade && piece.Get<MeshRenderer>().OrNone() is { } look)
                Run(Fade(look));
            if (destroyAfterTime)
                piece.DestroyAfter(timeToDestroy);
        }
    }

    IEnumerator Fade(Renderer look)
    {
        yield return Wait.Seconds(timeToFade);
        for (var time = 0f; time < timeToFade / 2 && look.Alive(); time += Time.Step)
        {
            look.Tint = look.Tint with { A = 1 - 2 * time / timeToFade };
            yield return null;
        }
        // A save keeps that, and no tint.
        look.Object.SetActive(false);
    }
}
