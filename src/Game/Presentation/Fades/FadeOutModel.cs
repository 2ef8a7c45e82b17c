/// <summary>Lets a unit's figure pale away, and then takes the unit out of play.</summary>
public sealed class FadeOutModel : Component
{
    /// <summary>The unit whose figure pales.</summary>
    public Entity? entity;

    /// <summary>Seconds that the figure takes to pale.</summary>
    public float duration = 0.5f;

    public void FadeOut() => Run(PaleAndLeave());

    /// <summary>Lets the figure pale and no more, for whoever has a way of his own to leave.</summary>
    public IEnumerator Pale()
    {
        // All of the figure, or a gun and a helmet would hang in the air; and as it is now, for skins change.
        foreach (var part in entity.OrNone()?.animationConfig.OrNone()?.modelGO.OrNone()?.AllBelow<Renderer>(inactive: true) ?? [])
            Run(ColourFade.Out(part.Material.Colour, duration, colour => part.OwnMaterial.Colour = colour));
        yield return Wait.Seconds(duration);
    }

    IEnumerator PaleAndLeave()
    {
        yield return Pale();
        entity.OrNone()?.Exile();
    }
}
