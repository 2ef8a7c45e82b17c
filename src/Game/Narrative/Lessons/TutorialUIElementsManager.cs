using QUON.Utils;

/// <summary>The controls that lessons speak of.</summary>
public enum TutButtonNames
{
    NONE, HUD_MENUBUTTON, HUD_INVENTORY, HUD_ENDTURN, HUD_GLOBALGROUPATTACK, HUD_EXECUTEGROUPATTACK, HUD_OPENACTIVEABILITY,
    HUD_OPENPASSIVEABILITY, HUD_DRAWERBUTTON, BATTLEPANEL_NEWGAME, BATTLEPANEL_CONTINUE, BATTLEPANEL_BACK,
    BATTLEPANEL_SAVEDGAME, BATTLEPANEL_WAVESELECT, HUD_ENTITYABILITY, MAINMENU_SIDEMENU, MAINMENU_HIVE, HIVEMENU_BACKBUTTON,
    HIVEMENU_ABILITIES, HIVEMENU_SKINS, HUNTING_GROUND_BACK, HUNTING_GROUND_STARTHUNT, HIVEMENU_UNITS,
    HUD_ENTITYABILITY_OVERWATCH, HUD_ENTITYABILITY_SPAWNGRUNT, HUD_ENTITYABILITY_TRANSFORMTODISRUPTOR, MAINMENU_HUNTINGGROUNDS,
}

/// <summary>Controls that lessons lock and unlock together.</summary>
public enum TutorialUIRef { NONE, BATTLE, NEW_GAME, HUD, HIVE }

/// <summary>
/// Where lessons find the controls of screens that they don't know. It outlives those; the dead are passed over.
/// </summary>
public sealed class TutorialUIElementsManager : Singleton<TutorialUIElementsManager>
{
    readonly Dictionary<TutorialUIRef, List<Control>> selectables = [];
    readonly Dictionary<TutButtonNames, Control> UISelectables = [];

    /// <summary>Makes a control known by a name. The first to take a name keeps it.</summary>
    public void AddSingleUIElement(TutButtonNames key, Control control)
    {
        if (GetUIElement(key).Alive())
            Log.Info($"{key} already exists in UISelectables dictionary TutorialUIElementsManager");
        else
            UISelectables[key] = control;
    }

    public void RemoveSingleUIElement(TutButtonNames key) => UISelectables.Remove(key);
    public Control? GetUIElement(TutButtonNames key) => UISelectables.GetValueOrDefault(key).OrNone();

    public void AddElement(TutorialUIRef group, Control control) => selectables[group] = [.. GetElements(group), control];
    public List<Control> GetElements(TutorialUIRef group) => selectables.GetValueOrDefault(group)?.Living() ?? [];
}
