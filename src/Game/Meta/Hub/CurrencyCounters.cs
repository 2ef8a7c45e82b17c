namespace ZORV_HORDE.View;

/// <summary>Shows one of the player's balances, and follows it.</summary>
public abstract class CurrencyCounter : Component
{
    /// <summary>Shows the balance.</summary>
    public Label? text;

    IntWrapper? watched;

    protected abstract ClampedInt Balance { get; }

    protected override void OnFirstStep() => this.WhenPlayerIsKnown(Init);
    protected override void OnDestroy() => watched?.onValueChanged.Remove(Show);

    protected virtual void Init()
    {
        watched = Balance.data;
        watched.onValueChanged.Add(Show);
        Show(0, watched.Value);
    }

    protected virtual void Show(int oldValue, int newValue) => text.OrNone()?.Text = $"{newValue}";
}

public sealed class GlactoCoinAvailable : CurrencyCounter
{
    protected override ClampedInt Balance => PlayerState.Instance.GlactoCoin;
}

/// <summary>Shows the player's mutagen. It also brings the wallet in line with the backend, and reports every change.</summary>
public sealed class MutagenAvailable : CurrencyCounter
{
    protected override ClampedInt Balance => PlayerState.Instance.Mutagen;

    protected override void Init()
    {
        base.Init();
        PlayerState.Instance.UpdateWallet();
        PlayerState.Instance.UserWallet.UpdateVirtualCurrency();
    }

    protected override void Show(int oldValue, int newValue)
    {
        var change = oldValue < newValue ? Tracking.InAppEvents.MUTAGEN_ACCUMULATED : Tracking.InAppEvents.MUTAGEN_SPENT;
        FbAnalytics.Instance.LogEvent(change, change, $"{Math.Abs(newValue - oldValue)}");
        base.Show(oldValue, Math.Max(newValue, 0));
    }
}
