/// <summary>The screen that halts the battle.</summary>
public sealed class PauseMenu : Component
{
    public static bool IsPauseMenuActive { get; set; }
}
