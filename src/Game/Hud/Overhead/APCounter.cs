/// <summary>A number in the world: the points that a walk leaves, or the health that it costs.</summary>
public sealed class APCounter : Component
{
    /// <summary>Shows the number.</summary>
    public Label? apValueTest;

    /// <summary>Says that it is what is left; may be left out.</summary>
    public Label? word;

    public void SetAPStringText(string text) => apValueTest.Show(text);

    // A Localize would listen anew, and leave garbage, each time that the mark is shown.
    protected override void OnCreate()
    {
        LocaliseUtil.AddOnLocaliseEvent(Write);
        Write();
    }

    protected override void OnDestroy() => LocaliseUtil.RemoveOnLocaliseEvent(Write);

    void Write() => word.Show(LocaliseUtil.GetTerm("ui/battle/points_left"));
}
