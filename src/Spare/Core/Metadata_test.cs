/// <summary>Brings the wave mode into the scene in which its tables are tried.</summary>
public sealed class Metadata_test : Component
{
    protected override void OnFirstStep() => Scenes.Load("HordeMode", additive: true);
}
