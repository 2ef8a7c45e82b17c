/// <summary>Counts how long a button is held, on a slider that all buttons share.</summary>
public sealed class HoldTimer
{
    Slider? slider;
    Routine? hold;

    public bool IsCounting => hold is { IsDone: false };

    public void Start(Component button, float seconds, Action done)
    {
        Stop();
        slider = AbilityBar.Instance.OrNone()?.turnSlider;
        slider.OrNone()?.Object.SetActive(true);
        hold = button.Run(Count(seconds, done));
    }

    public void Stop()
    {
        hold?.Stop();
        Hide();
    }

    IEnumerator Count(float seconds, Action done)
    {
        for (var timer = 0f; timer <= seconds; timer += Time.Step)
        {
            if (slider.Alive())
                slider.Value = timer / seconds;
            yield return null;
        }
        Hide();
        // The button may go now, and what lies behind it isn't meant.
        Input.SpendPress();
        done();
    }

    void Hide()
    {
        slider.OrNone()?.Object.SetActive(false);
        (slider, hold) = (null, null);
    }
}
