using Game;

/// <summary>What is seen and heard when a unit goes in or out: the lid swings, and the figure squeezes through.</summary>
public sealed class HidingSpotEffects : Component
{
    /// <summary>Seconds that a figure gathers itself before it darts in, and that the dart takes.</summary>
    const float gathering = 0.35f, darting = 0.65f;

    /// <summary>Seconds that the lid rattles before it opens for a figure that comes out.</summary>
    const float stirring = 0.8f;

    /// <summary>What is left of a figure's size inside: even the largest must fit.</summary>
    const float folded = 0.05f;

    /// <summary>Its first clip opens the lid and shuts it again; a second makes it rattle.</summary>
    public ClipPlayer? lid;

    /// <summary>Heard when the lid opens.</summary>
    public SoundEvent lidSound;

    HidingSpot spot = null!;

    protected override void OnCreate()
    {
        spot = Get<HidingSpot>()!;
        spot.onEnter.Add(unit => Run(GoIn(unit)));
        spot.onExit.Add(unit => Run(ComeOut(unit)));
    }

    IEnumerator GoIn(Entity unit)
    {
        OpenLid();
        if (unit.AniController.OrNone()?.Transform.OrNone() is not { } figure)
            yield break;
        var size = figure.LocalScale;
        for (var time = 0f; spot.isEntering && unit.Alive() && unit.IsAlive; time += Time.Step)
        {
            var progress = Math.Clamp((time - gathering) / darting, 0, 1);
            figure.Position = Vector3.Lerp(spot.externalPoint!.Position, spot.internalPoint!.Position, progress * progress);
            figure.LocalScale = size * Unfolded(figure);
            yield return null;
        }
        if (figure.Alive())
            (figure.LocalPosition, figure.LocalScale) = (Vector3.Zero, size);
    }

    /// <summary>The unit's action moves the figure; here it only grows on its way.</summary>
    IEnumerator ComeOut(Entity unit)
    {
        Run(OpenLidSoon());
        if (unit.AniController.OrNone()?.Transform.OrNone() is not { } figure)
            yield break;
        var size = figure.LocalScale;
        while (figure.Alive() && unit.movement.exitingHiding && unit.CurrentTile == spot.InternalTile)
        {
            figure.LocalScale = size * Unfolded(figure);
            yield return null;
        }
        if (figure.Alive())
            figure.LocalScale = size;
    }

    float Unfolded(Transform figure)
    {
        var (inside, outside) = (spot.internalPoint!.Position, spot.externalPoint!.Position);
        return Math.Clamp(Vector3.Distance(inside, figure.Position) / Vector3.Distance(inside, outside), folded, 1);
    }

    IEnumerator OpenLidSoon()
    {
        if (lid.OrNone() is { Clips: [_, var rattle] } player)
            player.Play(rattle.Name);
        yield return Wait.Seconds(stirring);
        OpenLid();
    }

    void OpenLid()
    {
        if (lid.OrNone() is { Clips: [var swing, ..] } player)
            player.Play(swing.Name);
        lidSound.Post(Object);
    }
}
