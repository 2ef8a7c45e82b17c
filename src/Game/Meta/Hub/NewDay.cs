/// <summary>Brings the day's offers and challenges to whoever is in the hub at midnight, or comes back after it.</summary>
public sealed class NewDay : Component
{
    const float longestAnswer = 10, pause = 60;

    static PlayerState Player => PlayerState.Instance;

    protected override void OnFirstStep() => this.WhenPlayerIsKnown(() => Run(KeepUp()));

    static IEnumerator KeepUp()
    {
        while (true)
        {
            // A claim that is under way marks yesterday's challenge, and must find it.
            yield return Wait.Until(static () => Player.IsDayOver && !Overlay.IsUp);
            // The screen below refills as this goes.
            var overlay = Overlay.Show();
            Player.BeginDay();
            yield return Wait.Until(static () => !Player.IsDayOver, longestAnswer, "the new day's offers");
            overlay.Close();
            yield return Wait.RealSeconds(pause);
        }
    }
}
