using Game.Mutagen;

/// <summary>Lets the player keep or take back what was changed on the mutagen screen since it opened.</summary>
public sealed class MutagenConfirmUI : Component
{
    protected override void OnFirstStep() => SaveConfiguration();

    public void SaveConfiguration() => Singleton.GetSingletonOfType<MutagenManager>().OrNone()?.SaveSlotConfiguration();
    public void RevertConfiguration() => Singleton.GetSingletonOfType<MutagenManager>().OrNone()?.RevertSlotConfiguration();
}

/// <summary>Shows the mutagen that is left to spend.</summary>
public sealed class MutagenTotalUI : Component
{
    /// <summary>Shows how much mutagen is left.</summary>
    public Label? text;

    int? shown;

    protected override void OnLateStep()
    {
        if (Singleton.GetSingletonOfType<MutagenManager>().OrNone()?.AvailableMutagen is not { } available || available == shown)
            return;
        shown = available;
        text.Show(available);
    }
}
