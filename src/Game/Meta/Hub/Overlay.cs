using Brisko.Widget;

/// <summary>
/// Covers the screens while the backend is asked. Either answer closes it, even one that comes before it is up; requests
/// that overlap share one cover, which goes with the last of them.
/// </summary>
public sealed class Overlay
{
    static readonly List<Overlay> open = [];

    readonly WidgetManager stack = WidgetManager.Instance!;
    readonly WidgetName id;
    readonly Task arrival;
    bool isAnswered;

    Overlay(WidgetName id)
    {
        this.id = id;
        open.RemoveAll(other => !other.stack.Alive());
        arrival = Sharer?.arrival ?? stack.PushAsync(id, lastActive: true);
        open.Add(this);
    }

    /// <summary>The cover is there: an answer is still to come.</summary>
    public static bool IsUp => open.Exists(overlay => overlay.stack.Alive());

    Overlay? Sharer => open.Find(other => other.id == id);

    /// <summary>The screen below stays in sight, locked.</summary>
    public static Overlay Show(WidgetName id = WidgetName.LOADING) => new(id);

    /// <summary>Takes the cover away once an answer is there; the first one counts.</summary>
    /// <param name="then">Runs once the screen below is back; never, if the scene has ended.</param>
    public void Close(Action? then = null)
    {
        if (isAnswered)
            return;
        isAnswered = true;
        CloseWhenUp(then).Forget();
    }

    /// <summary>Closes it, and tells the player why nothing came of the request.</summary>
    public void Fail(string reason) => Close(() => Popups.Tell(reason));

    public void Fail(BackendError error) => Fail(error.ErrorMessage);

    async Task CloseWhenUp(Action? then)
    {
        try
        {
            await arrival;
        }
        finally
        {
            open.Remove(this);
        }
        if (!stack.Alive())
            return;
        if (Sharer is null)
        {
            stack.Pop(id);
            // The same button may sell the next thing by now, for another price.
            Interface.Surprise();
        }
        then?.Invoke();
    }
}
