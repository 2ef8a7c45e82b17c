/// <summary>The player's biomass, which pays for abilities, upgrades, doors and parts of the map.</summary>
public sealed class BiomassManager : Component
{
    [GameSave] public readonly IntWrapper globalBiomass = new();

    /// <summary>The part of the battle screen that shows the count, with a text below it.</summary>
    public SceneObject? globalBiomassHUD;

    /// <summary>What flies to the counter when biomass is absorbed.</summary>
    public SceneObject? biomassAbsorbVFXPrefab;

    /// <summary>The old and the new count.</summary>
    public readonly EventList<int, int> onBiomassChange = new();

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static BiomassManager Instance { get; private set; } = null!;

    /// <summary>All that was ever gained in this battle; whoever gives biomass adds to it.</summary>
    public IntWrapper totalAccumulatedBiomass { get; } = new();

    protected override void OnCreate() => Instance = this;
}
