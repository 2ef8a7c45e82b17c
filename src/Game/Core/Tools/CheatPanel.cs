/// <summary>Marks a battle's panel of cheats, which no player gets to see.</summary>
public class CheatPanel : Component
{
    protected override void OnCreate()
    {
        Object.SetActive(false);
        Object.Destroy();
    }
}

/// <summary>The same in the menus.</summary>
public sealed class MenuCheatPanel : CheatPanel;
