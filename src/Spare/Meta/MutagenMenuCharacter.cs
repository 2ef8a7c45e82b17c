/// <summary>A way into the menu of abilities for screens without the hive's room: a tile for each unit.</summary>
public sealed class MutagenMenuCharacter : Component
{
    /// <summary>The units' tiles.</summary>
    public List<CharacterItem> characters = [];

    /// <summary>The units of the tiles, in the same order.</summary>
    public List<EntityInfo> entityInfos = [];

    /// <summary>The menu of abilities, which takes this screen's place.</summary>
    public MutagenMenuAbilities MutagenAbilities = null!;

    public void SwitchToNextScreen(EntityInfo info)
    {
        Log.Info(info.Name);
        MutagenAbilities.InitMainCharacter(info);
        Object.SetActive(false);
    }

    protected override void OnCreate()
    {
        foreach (var (tile, info) in characters.Zip(entityInfos))
        {
            tile.Data = info;
            tile.SelectButton.OnClick.Add(() => SwitchToNextScreen(info));
        }
    }
}
