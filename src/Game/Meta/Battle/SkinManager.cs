/// <summary>Gives every alien the skin chosen for its kind: at the start, and as it hatches or evolves.</summary>
public sealed class SkinManager : Component
{
    public static void ApplySkin(Entity unit)
    {
        if (!PlayerState.Instance.IsInitialized || unit.animationConfig.OrNone() is not { } figure)
            return;
        // Read each time: one that is chosen in this battle also goes to those who hatch later.
        var chosen = PlayerState.Instance.userEquippedItems.equippedItems;
        Wear("Matriarch", chosen.equippedMatriarchSkin);
        Wear("Tank", chosen.equippedGoliathSkin);
        Wear("Controller", chosen.equippedDisruptorSkin);
        Wear("Striker", chosen.equippedStalkerSkin);
        Wear("Grunt", chosen.equippedGruntSkin);

        void Wear(string label, string skin)
        {
            if (skin != "" && unit.labels.Contains(label) && figure.HasSkin(skin))
                figure.Skin = skin;
        }
    }

    protected override void OnCreate()
    {
        InitialisationManager.Instance.onGameStartEvery.Add(() =>
            LifeformManager.Instance.AlienEntities.Living().ForEach(ApplySkin));
        GlobalEventsManager.Instance.onEntityTransformed.Add((_, heir) => ApplySkin(heir));
        GlobalEventsManager.Instance.onEntitySpawned.Add(unit =>
        {
            if (unit.faction == Faction.Alien && unit.labels.Contains("Alien"))
                ApplySkin(unit);
        });
    }
}
