/// <summary>Shows a lesson on the battle's screen.</summary>
public sealed class Tutorial : GameBehaviour
{
    public static bool IsTutorialDisplaying { get; set; }
}
