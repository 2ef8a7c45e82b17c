/// <summary>A part of a figure that is shown or not: a skin, or something that the figure wears or holds.</summary>
public sealed class ModelOption : Component
{
    public enum ModelOptionType { Skin, Accessory }
    public enum AccessoryType { Unspecified, Worn, Handheld }

    /// <summary>Keeps its id apart from those of other options.</summary>
    public ModelOptionParent? _parent;
    public ModelOptionType modelOptionType;

    /// <summary>Skins and accessories are chosen by it.</summary>
    public string optionName = "DefaultOption_0";

    /// <summary>The unit's portrait while it has this skin.</summary>
    public Sprite? profilePicture;

    /// <summary>The model of an accessory, placed here when play starts.</summary>
    public SceneObject? accessory;

    /// <summary>What it holds, it drops when it dies.</summary>
    public AccessoryType accessoryType;

    /// <summary>By which content names this very option; made when it has none.</summary>
    public string hash = "";
}
