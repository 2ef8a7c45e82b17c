/// <summary>A part of a figure that is shown or not: a skin, or something that the figure wears or holds.</summary>
public sealed class ModelOption : Component
{
    public enum ModelOptionType { Skin, Accessory }
    public enum AccessoryType { Unspecified, Worn, Handheld }

    const string hashPrefix = "MO_";

    /// <summary>Keeps its id apart from those of other options.</summary>
    public ModelOptionParent? _parent;

    /// <summary>A figure has one skin at a time, and any number of accessories.</summary>
    public ModelOptionType modelOptionType;

    /// <summary>Skins and accessories are chosen by it.</summary>
    public string optionName = "DefaultOption_0";

    /// <summary>The unit's portrait while it has this skin.</summary>
    public Sprite? profilePicture;

    /// <summary>The model of an accessory, placed here when play starts.</summary>
    public SceneObject? accessory;

    /// <summary>How the unit has the accessory: what it holds, it drops when it dies.</summary>
    public AccessoryType accessoryType;

    /// <summary>The id by which content names this very option; made when it has none.</summary>
    public string hash = "";

    public bool AccessorySelected => modelOptionType == ModelOptionType.Accessory;
    public bool SkinSelected => modelOptionType == ModelOptionType.Skin;

    public string Hash => hash != "" ? hash : hash = TGUIDs.GetNewGUID(hashPrefix);

    protected override void OnEnable()
    {
        if (hash == "" && _parent.Alive())
            hash = _parent.GetGUID(hashPrefix);
        _ = Hash;
    }

    protected override void OnFirstStep()
    {
        // It keeps its own size, however large the figure is.
        if (AccessorySelected && accessory.Alive())
            accessory.Copy(Transform.Position, Transform.Rotation).SetParent(Object);
        if (Above<Entity>().OrNone()?.AniController.OrNone() is { } figure
            && Below<ParticleSystem>(inactive: true).OrNone() is { } particles)
            figure.AddParticleSystemToDict(optionName, particles);
    }
}
