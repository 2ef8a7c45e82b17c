using Brisko.Widget;

/// <summary>Screens that are given something to show as they come.</summary>
public static class Popups
{
    /// <summary>Pushes a screen and fills that very one: a kept one within the call, any other before it is drawn.</summary>
    /// <param name="hidesBelow">Else the screen below stays in sight, locked.</param>
    public static void Open<TView>(WidgetName id, Action<TView> fill, bool hidesBelow = false) where TView : Widget
    {
        if (WidgetManager.Instance.OrNone() is { } stack)
            Fill().Forget();

        async Task Fill() => fill((TView)await stack.PushAsync(id, lastActive: !hidesBelow));
    }

    /// <summary>Shows a message that stays until the player has read it.</summary>
    public static void Tell(string textOrTerm) =>
        Open<FeedbackView>(WidgetName.FEEDBACK, popup => popup.ShowMessage(LocaliseUtil.TextOrTerm(textOrTerm)));

    /// <summary>Shows a message that goes by itself.</summary>
    public static void Notify(string textOrTerm) => Open<FeedbackView>(WidgetName.NOTIFICATION,
        popup => popup.ShowMessage(LocaliseUtil.TextOrTerm(textOrTerm), isNotification: true));
}
