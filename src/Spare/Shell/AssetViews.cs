namespace QUON.Utils;

/// <summary>Shows a picture that is named by its key. One that can't be had changes nothing.</summary>
public sealed class AssetSpriteLoader : Component
{
    /// <summary>The key of the picture.</summary>
    public string assetReference = "";

    protected override void OnFirstStep() => new AssetSprite { image = Get<Picture>(), assetReference = assetReference }.Show();
}

/// <summary>Shows a picture in the world that is named by its key. One that can't be had changes nothing.</summary>
public sealed class AssetTextureLoader : Component
{
    /// <summary>The key of the picture.</summary>
    public string assetReference = "";

    protected override void OnFirstStep()
    {
        if (ResourceHelper.Load(assetReference).Result is Sprite sprite)
            Get<SpriteRenderer>().OrNone()?.Sprite = sprite;
    }
}

public sealed class AssetSprite
{
    /// <summary>Shows the picture.</summary>
    public Picture? image;

    /// <summary>The key of the picture.</summary>
    public string assetReference = "";

    public void Show()
    {
        if (ResourceHelper.Load(assetReference).Result is Sprite sprite)
            image.OrNone()?.Sprite = sprite;
    }
}

/// <summary>Shows many pictures when it is asked to, one more in each frame.</summary>
public sealed class AssetSpriteListLoader : Component
{
    /// <summary>The pictures, in the order in which they are shown.</summary>
    public List<AssetSprite> assetSprites = [];

    int index_;

    public void LoadNextSprite() => Run(LoadRest());

    IEnumerator LoadRest()
    {
        while (index_ < assetSprites.Count)
        {
            assetSprites[index_++].Show();
            yield return null;
        }
    }
}

/// <summary>Animates a building of the hub with a template's pictures, for as long as it is shown.</summary>
public sealed class AssetAnimSpriteLoader : Component
{
    /// <summary>Shows the building.</summary>
    public Picture? targetImage;

    /// <summary>The key of a template with a <see cref="BuildingAnimation"/>.</summary>
    public string assetReference = "";

    SceneObject? copy;

    protected override void OnEnable()
    {
        if (!targetImage.Alive())
            return;
        targetImage.enabled = true;
        var handle = ResourceHelper.Load(assetReference);
        AddressableManager.Instance.SetAssetOperationHandle(assetReference, handle);
        if ((copy = handle.PlaceBelow(Object, assetReference)).OrNone()?.Get<BuildingAnimation>().OrNone() is not { } animation)
            return;
        // It takes its picture when it is switched on.
        animation.enabled = false;
        (animation.image, animation.button) = (targetImage, targetImage.Get<Button>());
        animation.enabled = true;
    }

    protected override void OnDisable()
    {
        copy.OrNone()?.Destroy();
        AddressableManager.Instance.OrNone()?.ReleaseKey(assetReference);
    }
}

/// <summary>Plays a movie that is named by its key, on the player beside it.</summary>
public sealed class AssetVideoLoader : Component
{
    /// <summary>The log says when the sound is posted.</summary>
    public bool Debug_Enabled;

    /// <summary>Posted when the movie starts.</summary>
    public SoundEvent soundEvent;

    /// <summary>The key of the movie.</summary>
    public string videoKey = "";

    /// <summary>Only the latest request is answered.</summary>
    int requests;

    public void Execute() => Load(++requests).Forget();

    public void Release()
    {
        requests++;
        ResourceHelper.UnLoadAsset(videoKey);
    }

    async Task Load(int request)
    {
        var movie = await ResourceHelper.LoadCached<Movie>(videoKey);
        await Wait.Frame;
        if (request != requests || !this.Alive() || Get<MoviePlayer>().OrNone() is not { } player)
            return;
        player.movie = movie;
        player.Play();
        soundEvent.Post(Object);
        if (Debug_Enabled)
            Log.Info($"The sound of '{videoKey}' was posted.");
    }
}

/// <summary>Places a template below itself as soon as it is made.</summary>
public sealed class MasterManager : Component
{
    /// <summary>The key of the template.</summary>
    public string assetReference = "";

    protected override void OnCreate() => ResourceHelper.Load(assetReference).PlaceBelow(Object, assetReference);
}

/// <summary>Places two templates below itself, to see that both arrive.</summary>
public sealed class TestDownlaod : Component
{
    /// <summary>The keys of the two templates.</summary>
    public string assetReference1 = "", assetReference2 = "";

    protected override void OnFirstStep()
    {
        foreach (var key in (string[])[assetReference1, assetReference2])
            ResourceHelper.Load(key).PlaceBelow(Object, key);
    }
}

static class AssetPlacing
{
    public static SceneObject? PlaceBelow(this AssetHandle handle, SceneObject parent, string key)
    {
        if (handle.Result is SceneObject template)
            return template.Copy(parent);
        Log.Error($"There is no template '{key}'.");
        return null;
    }
}
