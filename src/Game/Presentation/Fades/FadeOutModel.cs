/// <summary>Lets a unit's figure pale away, and then takes the unit out of play.</summary>
public sealed class FadeOutModel : Component
{
    /// <summary>Whose figure it is.</summary>
    public Entity? entity;

    /// <summary>Seconds that it takes.</summary>
    public float duration = 0.5f;

    public void FadeOut()
    {
        if (entity.Alive())
            Run(Fade(entity));
    }

    // All of the figure, or a gun and a helmet would hang in the air; and as it is now, for skins change.
    IEnumerator Fade(Entity unit)
    {
        var parts = unit.animationConfig.OrNone()?.modelGO.OrNone()?.AllBelow<Renderer>(inactive: true) ?? [];
        foreach (var material in parts.Select(part => part.OwnMaterial))
            Run(ColourFade.Out(material.Colour, duration, colour => material.Colour = colour));
        yield return Wait.Seconds(duration);
        unit.OrNone()?.Exile();
    }
}
