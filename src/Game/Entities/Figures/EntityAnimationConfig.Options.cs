// Which skin a figure has, and what it wears and holds.
public sealed partial class EntityAnimationConfig
{
    /// <summary>All skins and accessories that the figure could have.</summary>
    public List<ModelOption> PrefabModelOptions => modelPrefab.OrNone()?.AllBelow<ModelOption>(inactive: true) ?? [];

    /// <summary>What the figure wears now.</summary>
    public List<ModelOption> ActiveAccessories => instanceModelOptions.Living()
        .FindAll(option => option.IsActiveAndEnabled && HasAccessory(option));

    public Sprite? ProfilePicture => PrefabSkins.FirstOrDefault().OrNone()?.profilePicture;

    /// <summary>What the present skin is made of, on the template.</summary>
    public List<Renderer> GetSkins() => [.. PrefabSkins.SelectMany(skin => skin.AllBelow<Renderer>(inactive: true))];

    IEnumerable<ModelOption> PrefabSkins =>
        PrefabModelOptions.Where(option => option.SkinSelected && activeSkins.Contains(option));

    void OnSkinUpdate(string unitName, string skinName)
    {
        // Its object's name is the same in every language.
        if (user.faction == Faction.Alien && (Names(Name) || Names(user.DisplayName)))
            Skin = skinName;

        bool Names(string name) => name.Contains(unitName, StringComparison.Ordinal);
    }

    public bool HasSkin(string name) => PrefabModelOptions.Exists(option => option.optionName == name);

    public bool HasAccessory(ModelOption option) => option.AccessorySelected && HasAccessory(option.optionName);

    /// <summary>Somebody gives it to the unit, and nobody takes it away.</summary>
    public bool HasAccessory(string name)
    {
        return (IsIn(prefabAccessories) || IsIn(instanceAddAccessories) || runtimeAddAccessories.Contains(name))
            && !IsIn(instanceRemoveAccessories) && !runtimeRemoveAccessories.Contains(name);

        bool IsIn(List<ModelOption> options) => options.Living().Exists(option => option.optionName == name);
    }

    /// <summary>It belongs to the skin, or the unit wears it.</summary>
    public bool IsOptionAllowed(ModelOption option) => option.optionName == Skin || HasAccessory(option);

    public void ToggleAccessory(ModelOption? option, bool on)
    {
        if (!option.Alive() || !option.AccessorySelected || !instanceModelOptions.Contains(option))
            return;
        var (gains, loses) = on
            ? (runtimeAddAccessories, runtimeRemoveAccessories)
            : (runtimeRemoveAccessories, runtimeAddAccessories);
        loses.RemoveAll(name => name == option.optionName);
        gains.Add(option.optionName);
        if (on)
            activeAccessories.Add(option);
        GlobalEventsManager.Instance.onAccessoryChange.Raise(this);
        UpdateVisiblity();
    }

    public void ToggleAccessory(string name, bool on) =>
        ToggleAccessory(FindOption(option => option.AccessorySelected && option.optionName == name), on);
    public void EnableAccessory(string name) => ToggleAccessory(name, true);
    public void DisableAccessory(string name) => ToggleAccessory(name, false);

    public void ToggleAllAccessories(string name, bool on)
    {
        foreach (var option in instanceModelOptions.Living())
            if (option.optionName == name)
                ToggleAccessory(option, on);
    }

    /// <summary>Shows one in a menu, without the unit wearing it.</summary>
    public void EnableAccessoryPreview(string name)
    {
        foreach (var option in instanceModelOptions.Living())
            if (option.optionName == name)
                option.Object.SetActive(true);
    }

    public void DisableAllAccessory()
    {
        foreach (var option in instanceModelOptions.Living())
            if (option.AccessorySelected)
                option.Object.SetActive(false);
    }

    public void DisableHeldAccessories()
    {
        foreach (var option in ActiveAccessories)
            if (option.accessoryType == ModelOption.AccessoryType.Handheld)
                ToggleAccessory(option, false);
    }

    /// <param name="accessoryAndClip">"Drone|Land"</param>
    public void PlayAccessoryAnimation(string accessoryAndClip)
    {
        if (accessoryAndClip.Split('|') is [var name, var clip, ..])
            FindWorn(name).OrNone()?.Below<ClipPlayer>().OrNone()?.Play(clip);
    }

    /// <summary>Leaves an accessory where it is now.</summary>
    public void DeparentAccessory(string name)
    {
        if (FindWorn(name).OrNone() is not { } option)
            return;
        option.Object.SetParent(Grid.Instance.OrNone()?.Object);
        DisableAccessoryHighlight(option);
    }

    void DisableAccessoryHighlight(ModelOption option)
    {
        foreach (var renderer in option.AllBelow<Renderer>(inactive: true))
            renderer.Object.Tag = "IgnoreHighlight";
        Get<HighlighterController>().OrNone()?.ResetMaterials();
    }

    ModelOption? FindOption(Predicate<ModelOption> test) => instanceModelOptions.Living().Find(test);
    ModelOption? FindWorn(string name) => ActiveAccessories.Find(option => option.optionName == name);
}
