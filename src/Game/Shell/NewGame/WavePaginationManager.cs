using ZORV_HORDE.Data;

/// <summary>A page for each later start that the player has reached. The one shown is where the next battle may begin.</summary>
public sealed class WavePaginationManager : Component
{
    /// <summary>The template of a page.</summary>
    public WaveSelectPrefab WaveNumberPrefab = null!;

    /// <summary>The pages lie below it.</summary>
    public SceneObject Content = null!;

    /// <summary>Shown while there are no pages.</summary>
    public SceneObject? noPagesText;

    /// <summary>The row of pages that started last.</summary>
    public static WavePaginationManager? Instance { get; private set; }

    /// <summary>There is a later wave with which a battle can begin.</summary>
    public static bool HasPages => Record.wavesCleared >= WavesCleared.StartStep;

    static WavesCleared Record => PlayerState.Instance.wavesClearedData.userWavesCleared;

    protected override void OnFirstStep()
    {
        Instance = this;
        this.WhenPlayerIsKnown(PopulateWaves);
    }

    public void PopulateWaves()
    {
        var pages = Record.wavesCleared / WavesCleared.StartStep;
        Log.Info($"slots: {pages}");
        noPagesText.OrNone()?.SetActive(pages == 0);
        for (var i = 1; i <= pages; i++)
        {
            var page = WaveNumberPrefab.Object.Copy(Content).Get<WaveSelectPrefab>()!;
            page.waveNumber = i * WavesCleared.StartStep;
            page.waveNumberText.Show(LocaliseUtil.Format("menus/waves/page", page.waveNumber + 1));
        }
    }

    public void SetWaveindex(int page)
    {
        Log.Info($"Page Number: {page}");
        SetWaveNumber(Content.Children[page].Get<WaveSelectPrefab>()!.waveNumber);
    }

    public void SetWaveNumber(int wave) => Record.overrideWave = wave;
    public int GetWaveNumber() => Record.overrideWave;
}

/// <summary>One wave with which a battle can begin.</summary>
public sealed class WaveSelectPrefab : Icon, IClickListener
{
    /// <summary>Shows the number of the wave.</summary>
    public Label? waveNumberText;

    /// <summary>The number of the wave, counted from 0.</summary>
    public int waveNumber { get; set; }

    public void OnPointerClick()
    {
        Log.Info($"WaveNumber+ {waveNumber}");
        WavePaginationManager.Instance.OrNone()?.SetWaveNumber(waveNumber);
    }
}
