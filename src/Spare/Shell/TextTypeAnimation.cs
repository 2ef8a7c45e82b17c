/// <summary>Shows texts in a round on the label beside it, in real time.</summary>
public sealed class TextTypeAnimation : Component
{
    /// <summary>Seconds before each text.</summary>
    public float delay = 1;

    /// <summary>The texts, or their terms.</summary>
    public List<string> textLoop = [];

    int index;

    protected override void OnEnable() => Run(Turn());
    protected override void OnDisable() => StopRoutines();

    IEnumerator Turn()
    {
        while (textLoop.Count > 0)
        {
            yield return Wait.RealSeconds(delay);
            Get<Label>().OrNone()?.Text = LocaliseUtil.TextOrTerm(textLoop[index++ % textLoop.Count]);
        }
    }
}
