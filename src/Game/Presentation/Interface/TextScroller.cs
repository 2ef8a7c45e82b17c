/// <summary>Moves a text across the screen, at a pace that the player can change, and puts it back after a while.</summary>
public sealed class TextScroller : Component
{
    public enum ScrollDirection { Up, Down, Left, Right }
    public enum SpeedChangeType { Percentage, Value }
    public enum TextResetType { ImmediateReset, StopThenFade, FadeThenStop }

    /// <summary>The text sets off by itself.</summary>
    public bool scrollOnStart;

    /// <summary>The side to which the text moves.</summary>
    public ScrollDirection scrollDirection;

    /// <summary>
    /// How fast the text moves, in hundredths of the screen a second: as it sets off, at the least and at the most.
    /// </summary>
    public float baseScrollSpeed = 100, minScrollSpeed, maxScrollSpeed = 200;

    /// <summary>How much one press of a key changes the pace.</summary>
    public float speedChangeVar = 25;

    /// <summary>Whether a press counts in hundredths of the first pace, or of the screen.</summary>
    public SpeedChangeType speedChangeType;

    /// <summary>Seconds until the text is put back.</summary>
    public float maxScrollTime = 30;

    /// <summary>The keys for faster and slower.</summary>
    public Key incrementSpeedKey = Key.E, decrementSpeedKey = Key.Q;

    /// <summary>How the text leaves. One that has faded stays unseen.</summary>
    public TextResetType textResetType;

    Vector3 startingRectPos;

    /// <summary>The sum of the presses, which keeps its number when their meaning is changed.</summary>
    float additionalScrollSpeed;
    bool breakScroll;

    protected override void OnFirstStep()
    {
        startingRectPos = Transform.LocalPosition;
        if (scrollOnStart)
            StartScrolling();
    }

    public void StartScrolling() => Run(Scroll());
    public void StopScroll() => breakScroll = true;
    public void ResetScroll() => Run(PutBack());

    IEnumerator Scroll()
    {
        (breakScroll, additionalScrollSpeed) = (false, 0);
        for (var time = 0f; time <= maxScrollTime; time += Time.Step)
        {
            Move();
            yield return null;
            if (breakScroll)
                yield break;
        }
        yield return PutBack();
    }

    void Move()
    {
        var way = scrollDirection switch
        {
            ScrollDirection.Up => new Vector3(0, Screen.Height, 0),
            ScrollDirection.Down => new Vector3(0, -Screen.Height, 0),
            ScrollDirection.Left => new Vector3(-Screen.Width, 0, 0),
            _ => new Vector3(Screen.Width, 0, 0),
        };
        Transform.Position += way * Time.Step * Math.Clamp(Speed(), minScrollSpeed, maxScrollSpeed) / 100;
    }

    float Speed()
    {
        var presses = (Input.Pressed(incrementSpeedKey) ? 1 : 0) - (Input.Pressed(decrementSpeedKey) ? 1 : 0);
        var extra = additionalScrollSpeed + presses * speedChangeVar;
        var speed = baseScrollSpeed + (speedChangeType == SpeedChangeType.Percentage ? baseScrollSpeed * extra / 100 : extra);
        if (speed < minScrollSpeed || speed > maxScrollSpeed)
            return baseScrollSpeed;
        additionalScrollSpeed = extra;
        return speed;
    }

    IEnumerator PutBack()
    {
        breakScroll = true;
        if (textResetType != TextResetType.ImmediateReset && Get<Label>().OrNone() is { Colour: var colour } text)
            for (var share = 0f; share < 1;)
            {
                share += Time.Step;
                text.Colour = colour with { A = colour.A * MathF.Max(1 - share, 0) };
                if (textResetType == TextResetType.FadeThenStop)
                    Move();
                yield return null;
            }
        Transform.LocalPosition = startingRectPos;
    }
}
