/// <summary>Marks a battle's panel of cheats, which no player gets to see.</summary>
public class CheatPanel : Component
{
    protected override void OnCreate()
    {
        Object.SetActive(false);
        Object.Destroy();
    }
}

/// <summary>Marks the menus' panel of cheats, which no player gets to see.</summary>
public sealed class MenuCheatPanel : CheatPanel;
