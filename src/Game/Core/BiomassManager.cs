using System.Text.Json;
using Tarnwick.Saving;
using Tarnwick.Utils;
using ZORV_HORDE;

/// <summary>The player's biomass, which pays for abilities, upgrades, doors and parts of the map.</summary>
public sealed class BiomassManager : Component
{
    static BiomassManager? bm;

    [GameSave] public readonly IntWrapper globalBiomass = new();

    /// <summary>All that the swarm has eaten in this battle, spent or not.</summary>
    [GameSave] public readonly IntWrapper totalAccumulatedBiomass = new();

    /// <summary>The part of the battle screen that shows the count, with a text below it.</summary>
    public SceneObject? globalBiomassHUD;

    /// <summary>What flies to the counter when biomass is absorbed.</summary>
    public SceneObject? biomassAbsorbVFXPrefab;

    /// <summary>The old and the new count.</summary>
    public readonly EventList<int, int> onBiomassChange = new();

    Label? globalBiomassText;

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static BiomassManager Instance => bm!;

    protected override void OnCreate()
    {
        TheOne.FirstWinsOthersRest(ref bm, this);
        globalBiomassText = globalBiomassHUD.OrNone()?.Below<Label>(inactive: true);
        if (LoadLevelManager.loadingFromSlot)
            ReadSavedCount();
        ShowCount();
        globalBiomass.onValueChanged.Add(Accumulate);
        globalBiomass.onValueChanged.Add(OnBiomassChange);
    }

    /// <summary>Long before the rest of the save, so that the counter is right from its first frame.</summary>
    void ReadSavedCount()
    {
        try
        {
            var saved = SaveManager.GetRawSlotData(LoadLevelManager.slotToLoad).GetStaticComponent(nameof(BiomassManager));
            if (saved?[nameof(globalBiomass)] is { } count)
                globalBiomass.Value = StringParse.ToInt(count.GetFieldAsString(nameof(IntWrapper.SaveValue)));
        }
        catch (Exception trouble) when (trouble is JsonException or IOException or UnauthorizedAccessException)
        {
            // Whether there is a battle at all is for the load itself to say.
            Log.Warning($"The saved biomass can't be read: {trouble.Message}");
        }
    }

    static void Accumulate(int old, int now) =>
        Singleton.GetSingletonOfType<BiomassAccumulator>().OrNone()?.UpdateTotalBiomass(old, now);

    void OnBiomassChange(int _old, int _new)
    {
        onBiomassChange.Raise(_old, _new);
        if (_new < _old)
        {
            FbAnalytics.Instance.LogEvent(Tracking.InAppEvents.BIOMASS_SPENT, "Biomass Spent", _old - _new);
            InfoNotificationManager.Tell("ui/battle/used_biomass", _old - _new);
        }
        else if (_new > _old)
        {
            InfoNotificationManager.Tell("ui/battle/gained_biomass", _new - _old);
        }
        ShowCount();
    }

    void ShowCount()
    {
        if (globalBiomassText.Alive())
            globalBiomassText.Text = $"{globalBiomass.Value}";
    }
}
