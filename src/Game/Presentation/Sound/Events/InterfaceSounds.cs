/// <summary>Sounds for a menu's controls to call.</summary>
public sealed class PostSoundEvent : Component
{
    /// <summary>Each sound is also told in the log.</summary>
    public bool Debug_Enabled;

    /// <summary>The sound that a control plays if it has one of its own.</summary>
    public SoundEvent SoundEvent;

    public void PlaySoundEvent() => Post(SoundEvent, $"{SoundEvent} Event Posted");
    public void OnClickEvent() => Post(new("Play_UI_Menu_Select"), "On Click Event Posted");
    public void OnBackEvent() => Post(new("Play_UI_Menu_Back"), "On Back Event Posted");
    public void OnHoverEvent() => Post(new("Play_UI_Menu_Hover"), "On Hover Event Posted");

    void Post(SoundEvent sound, string line)
    {
        sound.Post(Object);
        if (Debug_Enabled)
            Log.Info(line);
    }
}

/// <summary>Sounds for a battle's controls to call.</summary>
public sealed class Gameplay_UI_Audio : Component
{
    /// <summary>The sounds of tiles are also told in the log.</summary>
    public bool Debug_Enabled;

    /// <summary>A tile sounds as if chosen, and not as if pointed at.</summary>
    public bool tileSelected;

    /// <summary>The stinger is the swarm's, and not the humans'.</summary>
    public bool isSwarmerSelected;

    public void turnEnded() => Sound.Post("Play_UI_EndTurn_Hold", Object);
    public void turnStinger() => Sound.Post($"Play_UI_TurnStinger_{(isSwarmerSelected ? "Swarmers" : "Drellings")}", Object);
    public void tileEvents() => PostOfTile(tileSelected ? "Tile_Select" : "Tile_Hover");
    public void tileVFX() => PostOfTile("TilesVFX", told: "tileVFX");

    void PostOfTile(string name, string? told = null)
    {
        Sound.Post($"Play_UI_{name}", Object);
        if (Debug_Enabled)
            Log.Info($"{told ?? name} Event Posted");
    }
}
