/// <summary>The menu within a battle.</summary>
public sealed class InGameMenu : Component
{
    public static bool IsMenuActive { get; set; }
}
