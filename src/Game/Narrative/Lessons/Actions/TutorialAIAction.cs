/*
 * Gives orders to chosen humans during a lesson. Some methods add units to a shared list, and the
 * orders act on the living ones in it, so units must be added before an order can reach them.
 * Moving and freezing work through TutorialAI, a mind that sits below an ability made from the
 * template: TakeOver finds or creates that ability on the unit and puts it first, and the order is
 * then only a field set on the mind.
 */
using Game.Abilities;

/// <summary>Tells a lesson's humans where to stand, to look and to go.</summary>
public sealed class TutorialAIAction : Component
{
    /// <summary>The humans who are told.</summary>
    public List<Entity> affectedAIEntities = [];

    /// <summary>The ability with the <see cref="TutorialAI"/> that makes them obey.</summary>
    public Ability? tutorialAITemplate;

    static List<Entity> Humans => LifeformManager.Instance.HumanEntities;

    /// <param name="index">0 is the newest.</param>
    public void AddLastSpawnedEnemyToAffectedList(int index)
    {
        // Counts back from the end of the list: with 5 humans, index 1 takes the one at 5 - 1 - 1
        // = 3.
        if (Humans.GetSafe(Humans.Count - 1 - index).OrNone() is { } human)
            affectedAIEntities.Add(human);
        else
            Log.Error($"There is no human {index} before the newest.");
    }

    public void AddEnemyAtTileToAffectedList(GridObject gridObject)
    {
        if (TileOf(gridObject).OrNone() is not { } tile)
            Log.Error("Tile not found for selected grid object.");
        else if (HumanOn(tile).OrNone() is { } human)
            affectedAIEntities.Add(human);
        else
            Log.Error("No entity found for selected grid object.");
    }

    public void ClearAffectedList() => affectedAIEntities.Clear();
    public void SetActionPoints(int value) => affectedAIEntities.Living().ForEach(unit => unit.SetActionPoints(value));

    /// <summary>
    /// The difference in height is dropped, so a unit turns on the spot and doesn't tilt towards a
    /// higher or lower target.
    /// </summary>
    public void RotateAIToFaceTransform(Transform? target)
    {
        if (!target.Alive())
            Log.Error("No target selected");
        else
            foreach (var unit in affectedAIEntities.Living())
                unit.Transform.LookAlong((target.Position - unit.Transform.Position) with { Y = 0 });
    }

    public void ForceAIMoveToTile(GridObject gridObject)
    {
        if (!CanCommand())
            return;
        if (TileOf(gridObject).OrNone() is not { } tile)
        {
            Log.Error("No tile selected.");
            return;
        }
        foreach (var unit in affectedAIEntities.Living())
            if (!tile.CanBeInvestigated)
                Log.Error("Selected tile cannot be investigated.");
            else if (TakeOver(unit).OrNone() is { } mind)
            {
                mind.targetTile = tile;
                Log.Info($"AI moving to tile at {tile.gridObject.position}");
            }
    }

    public void FreezeAI()
    {
        if (CanCommand())
            affectedAIEntities.Living().ForEach(unit => TakeOver(unit).OrNone()?.freeze = true);
    }

    /// <summary>
    /// Looks only for an ability that is there already, so a unit that was never taken over isn't
    /// given one. The ability stays on the unit afterwards; only its freeze ends.
    /// </summary>
    public void UnFreezeAI()
    {
        if (tutorialAITemplate.Alive())
            affectedAIEntities.Living().ForEach(unit => Held(unit).OrNone()?.Below<TutorialAI>().OrNone()?.freeze = false);
    }

    internal static Tile? TileOf(GridObject gridObject) => Grid.Instance.GetGridObject<Tile>(gridObject.Transform.Position);
    internal static Entity? HumanOn(Tile tile) => Humans.Find(human => human.Alive() && human.IsAlive && human.CurrentTile == tile);

    /// <summary>
    /// Counts the entries before the orders filter them by Living, so a list with none living
    /// passes and the order then does nothing.
    /// </summary>
    bool CanCommand()
    {
        if (!tutorialAITemplate.Alive())
            Log.Error($"The tutorial AI template is not assigned on {Name}.");
        else if (affectedAIEntities.Count == 0)
            Log.Error("No entities selected.");
        else
            return true;
        return false;
    }

    Ability? Held(Entity unit) => unit.abilities!.GetAbility(tutorialAITemplate!).FirstOrDefault();

    /// <summary>Of a unit's minds, the first plays its turn.</summary>
    TutorialAI? TakeOver(Entity unit)
    {
        // A later order reuses the ability from the first, so they don't pile up on the unit.
        var ability = Held(unit).OrNone() ?? unit.abilities!.CreateAbility(tutorialAITemplate);
        ability.OrNone()?.Object.SiblingIndex = 0;
        return ability.OrNone()?.Below<TutorialAI>();
    }
}
