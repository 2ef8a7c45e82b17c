/// <summary>Lets the mesh beside it, of the pattern Blast, swell, boil and burn out. Its curves run from 0 to 1 in a second.</summary>
public sealed class PseudoVolumetricExplosion : Component
{
    /// <summary>Seconds until it is gone; its clouds boil through once in that time.</summary>
    public float loopDuration = 1;

    /// <summary>Seconds that the boiling is ahead.</summary>
    public float loopOffset;

    /// <summary>The boiling is ahead by chance, so that no two blasts look alike.</summary>
    public bool randomizeLoopOffset = true;

    /// <summary>What the blast's size is multiplied by.</summary>
    public Curve scale = Curve.Between(0.2f, 2, Ease.InOutSine);

    /// <summary>How cold the blast's hottest and its coldest places are: 0 is white, from 0.7 on it is smoke.</summary>
    public Curve minRange = Curve.Between(0, 0.5f), maxRange = Curve.Between(0.2f, 1);

    /// <summary>How much of the blast is left: about 0.8 is all, 0.1 nothing.</summary>
    public Curve clip = new() { Keys = [new(0.5f, 0.7f), new(1, 0.5f)] };

    /// <summary>What all of the blast's times are multiplied by.</summary>
    public float timeScale = 1;

    protected override void OnFirstStep()
    {
        loopDuration *= timeScale;
        loopOffset = randomizeLoopOffset ? Whim.Between(0, loopDuration) : loopOffset * timeScale;
        Run(Burn(Get<MeshRenderer>(), endScale: Transform.LocalScale, startTime: Time.Now));
    }

    IEnumerator Burn(MeshRenderer? ball, Vector3 endScale, double startTime)
    {
        for (var timeFromBegin = 0f; timeFromBegin < loopDuration;)
        {
            timeFromBegin = (float)(Time.Now - startTime);
            var age = timeFromBegin / timeScale;
            Transform.LocalScale = endScale * scale.At(age);
            if (ball.OrNone()?.OwnMaterial is { } material)
            {
                material.Set("_ChannelFactor", Weights((timeFromBegin + loopOffset) / loopDuration));
                material.Set("_Range", new Vector4(minRange.At(age), maxRange.At(age), 0, 0));
                material.Set("_ClipRange", clip.At(age));
            }
            yield return null;
        }
        ball.OrNone()?.enabled = false;
        Object.Destroy();
    }

    /// <summary>Three waves, a third of a round apart, that add up to 1.</summary>
    static Vector4 Weights(float phase)
    {
        var weights = new Vector4(Wave(phase), Wave(phase + 1 / 3f), Wave(phase + 2 / 3f), 0);
        return weights / Vector4.Sum(weights);

        static float Wave(float phase) => MathF.Sin(MathF.Tau * phase) / 2 + 0.25f;
    }
}
