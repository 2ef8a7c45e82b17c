/*
 * Fills a picture by the share of health that an entity has left: Show sets fill and tint at once,
 * then each step moves the fill towards the current share.
 */
namespace UI.Battle;

/// <summary>A unit's health as a bar that slides to every new value.</summary>
public sealed class HealthBar : Component
{
    public Picture? fill;
    public Colour alienColour = Colour.White;
    public Colour humanColour = Colour.White;

    Entity? entity;

    protected override void OnFirstStep()
    {
        if (Above<Entity>().OrNone() is { } bearer)
            Show(bearer);
    }

    public void Show(Entity _entity)
    {
        entity = _entity;
        if (!fill.Alive())
            return;
        fill.Fill = ShareOf(_entity);
        fill.Tint = _entity.faction == Faction.Human ? humanColour : alienColour;
    }

    protected override void OnStep()
    {
        // A full bar takes one second to empty.
        if (entity.Alive() && fill.Alive())
            fill.Fill = Maths.MoveToward(fill.Fill, ShareOf(entity), Time.Step);
    }

    /// <summary>
    /// The cast keeps 3 of 4 at 0.75 instead of 0; a maximum of 0 divides by 1.
    /// </summary>
    static float ShareOf(Entity entity) => (float)entity.health.data.Value / Math.Max(entity.health.max.Value, 1);
}
