namespace Engine;

/// <summary>
/// States with their clips, and what leads from one to the next: shared by all figures that move alike.
/// </summary>
public sealed class StateMachine : IAsset<StateMachine>
{
    public static string Folder => "machines";

    public static StateMachine Read(Node file) => throw new NotImplementedException();
}
