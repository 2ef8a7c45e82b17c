/// <summary>A notice that goes by itself.</summary>
public sealed class OutOfMutagen : Component
{
    const float seconds = 2;

    /// <summary>Says that there isn't enough mutagen.</summary>
    public Label NotEnoughMutagen = null!;

    public void OutOfMutagenMethod()
    {
        StopRoutines();
        Run(ShowForAWhile());
    }

    IEnumerator ShowForAWhile()
    {
        NotEnoughMutagen.Text = LocaliseUtil.GetTerm("hive/out_of_mutagen");
        NotEnoughMutagen.Object.SetActive(NotEnoughMutagen.enabled = true);
        yield return Wait.Seconds(seconds);
        NotEnoughMutagen.Object.SetActive(NotEnoughMutagen.enabled = false);
    }
}
