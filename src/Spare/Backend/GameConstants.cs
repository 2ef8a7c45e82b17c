namespace ZORV_HORDE.Data;

/// <summary>Addresses and scene names that several parts of the game share.</summary>
public static class GameConstants
{
    public const string MUTAGEN_UPGRADE_DB = "MutagenUpgradesIconsDB/MutagenUpgradesIcons";
    public const string MUTAGEN_UPGRADE_SPRITES_PATH = "MutagenUpgradeIcons/";
    public const string ABILITIES_PATH = "Abilities/";

    /// <summary>The abilities that accessories give.</summary>
    public const string ACCESSORIES_ABILITIES_PATH = "AccessoryBuffs/";
    public const string GAMESTATE_SCENE = "GameState";
    public const string MAIN_MENU_SCENE_UI = "MainMenu_UI";
    public const string LOADING_SCENE = "Loading";
    public const string MASTER_SCENE = "Master";
    public const string GAMEPLAY_SCENE = "Level_ZORV_HordeMap";
}
