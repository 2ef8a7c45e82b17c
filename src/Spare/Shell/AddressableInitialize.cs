namespace QUON.Utils;

/// <summary>Where groups of content come from that aren't part of the program.</summary>
public interface IContentDelivery
{
    /// <summary>The bytes of a group that are still to be fetched.</summary>
    Task<long> GetDownloadSize(string label);

    Task Download(string label, Action<float> report);
}

/// <summary>All content comes with the game: a group is a folder of it, and has nothing left to fetch.</summary>
public sealed class LocalDelivery : IContentDelivery
{
    public Task<long> GetDownloadSize(string label) => Content.In(label).Any()
        ? Task.FromResult(0L)
        : Task.FromException<long>(new DirectoryNotFoundException($"There is no group of content '{label}'."));

    public async Task Download(string label, Action<float> report)
    {
        await Wait.Frame;
        report(1);
    }
}

/// <summary>Fetches groups of content before the game goes on, and shows how far that is.</summary>
public sealed class AddressableInitialize : Component
{
    const float megabyte = 1 << 20;

    /// <summary>The groups, in order.</summary>
    public List<string> labelsToLoad = [];

    /// <summary>Shows the megabytes that are there, and those that are to come.</summary>
    public Label? richTextLabel;

    /// <summary>Shows the share that is there.</summary>
    public LoadingBar? loadingBar;

    public readonly EventList OnDownloadComplete = new();

    /// <summary>Groups that are there, and the share of the next.</summary>
    float progress, currentProgress;

    public IContentDelivery Delivery { get; set; } = new LocalDelivery();

    /// <summary>How much is to be fetched, in megabytes.</summary>
    public float TotalDownloadSize { get; private set; }

    public void DownloadAssets()
    {
        progress = 0;
        loadingBar.OrNone()?.EnableProgressText(true);
        loadingBar.OrNone()?.EnableDownloadText(true);
    }

    protected override void OnFirstStep() => Download().Forget();

    protected override void OnStep()
    {
        var percent = labelsToLoad.Count == 0 ? 1 : (progress + currentProgress) / labelsToLoad.Count;
        richTextLabel.Show(TotalDownloadSize < 1 ? "L O A D I N G ..." : $"{percent * TotalDownloadSize:00.00} MB / {TotalDownloadSize:00.00} MB");
        loadingBar.OrNone()?.SetLoadingBar(percent);
    }

    async Task Download()
    {
        var total = 0L;
        foreach (var label in labelsToLoad)
            total += await Delivery.GetDownloadSize(label);
        Log.Info($"Total Download Size : {total}");
        (progress, TotalDownloadSize) = (0, total / megabyte);
        foreach (var label in labelsToLoad)
        {
            await Delivery.Download(label, share => currentProgress = share);
            (progress, currentProgress) = (progress + 1, 0);
        }
        if (this.Alive())
            OnDownloadComplete.Raise();
    }
}

/// <summary>Tells when its scene starts, and again some seconds later.</summary>
public sealed class MainMenuLoading : Component
{
    const float delay = 5;

    public readonly EventList onStartLoadEvent = new(), onDelayLoadEvent = new();

    public void OnStartLoad() => onStartLoadEvent.Raise();
    public void OnDelayLoad() => onDelayLoadEvent.Raise();

    protected override void OnFirstStep()
    {
        OnStartLoad();
        After(delay, OnDelayLoad);
    }
}
