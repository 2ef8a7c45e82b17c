/// <summary>Pages of which one is shown at a time, in a ring.</summary>
public sealed class HowToPlayMenu : Component
{
    /// <summary>Its children are the pages, all inactive.</summary>
    public SceneObject pageParent = null!;

    /// <summary>Shows which page of how many it is.</summary>
    public Label? pageNumber;

    public int pageIndex { get; private set; }

    int noOfPages => pageParent.Children.Count;

    protected override void OnFirstStep() => ActivatePageAtIndex(0);

    public void DisplayNextPage() => ActivatePageAtIndex((pageIndex + 1) % noOfPages);
    public void DisplayPreviousPage() => ActivatePageAtIndex((pageIndex + noOfPages - 1) % noOfPages);

    public void ActivatePageAtIndex(int index)
    {
        pageParent.Children[pageIndex].SetActive(false);
        pageParent.Children[pageIndex = index].SetActive(true);
        pageNumber.Show($"{index + 1} / {noOfPages}");
    }
}
