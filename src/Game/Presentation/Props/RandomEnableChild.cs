/// <summary>Shows one of several objects and hides the rest, so that copies of a prop differ.</summary>
public sealed class RandomEnableChild : Component
{
    /// <summary>The objects among which it chooses; its children, unless set.</summary>
    public List<SceneObject?> specificChildren = [];

    protected override void OnCreate()
    {
        List<SceneObject?> choices = specificChildren.Count > 0 ? specificChildren : [.. Object.Children];
        var chosen = Whim.Below(choices.Count);
        for (var i = 0; i < choices.Count; i++)
            choices[i].OrNone()?.SetActive(i == chosen);
    }
}
