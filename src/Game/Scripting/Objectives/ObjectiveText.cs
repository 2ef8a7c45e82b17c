/// <summary>The list of objectives on the screen. A new group makes its entry beside the list, then joins it.</summary>
public sealed class ObjectiveText : Component
{
    static ObjectiveText? instance;

    /// <summary>The panel; groups make their entry in its parent, stretched over that.</summary>
    public SceneObject objectivePanel = null!;

    /// <summary>The template of a group.</summary>
    public SceneObject? objectiveUIObject;

    /// <summary>A part of the group whose hint line all timed alterations write; without it each writes its own objective's.</summary>
    public SceneObject? objectiveToUpdate;

    /// <summary>None where no objectives are shown.</summary>
    public static ObjectiveText? Instance => instance;

    protected override void OnCreate() => TheOne.FirstWins(ref instance, this);

    public void DisplayObjective(Objective objective) => CreateNewObjective(objective, playAnimation: true);
    public void HideObjective() => objectivePanel.SetActive(false);

    public void CreateNewObjective(Objective objective, bool playAnimation)
    {
        if (objective.ParentObjective.OrNone() is { } parent)
            parent.manager.OrNone()?.AddSubObjective(objective);
        else
            CreateMainObjectUI(objective, playAnimation);
    }

    /// <summary>Sorts the groups of the list: the highest index comes first.</summary>
    public void SortChildren()
    {
        foreach (var group in AllBelow<ObjectiveObjectManager>().OrderBy(group => group.MainObjective.OrNone()?.objectiveUIIndex))
            group.Object.SiblingIndex = 0;
    }

    void CreateMainObjectUI(Objective objective, bool playAnimation)
    {
        if (objectiveUIObject.OrNone()?.Get<ObjectiveObjectManager>().OrNone() is not { Transform: RectTransform } template)
            return;
        // One that was hidden and is revealed anew has had a group before.
        objective.manager.OrNone()?.Object.Destroy();
        var group = InstantiateWrapper.Instantiate(template, Vector3.Zero, Quaternion.Identity);
        ((RectTransform)group.Transform).ResetRectTransform(objectivePanel.Parent);
        group.Init(objective);
        group.Object.SetActive(true);
        objectivePanel.SetActive(true);
        if (group.SpawnAnimation.OrNone() is not { Clips: [var entry, ..] } player)
            return;
        if (playAnimation)
            player.Play(entry.Name);
        else
            player.Sample(entry.Name, entry.Length);
        // Not on the panel, which may be switched off meanwhile with the battle's screen.
        if (ObjectivesManager.Instance.OrNone() is { } manager)
            manager.Run(manager.ObjectiveAnimationEnd(objective, player, group));
    }

    /// <summary>Takes a group into the list.</summary>
    public void Settle(ObjectiveObjectManager group, Objective objective)
    {
        group.Object.SetParent(Object, keepWorld: false);
        group.Transform.LocalScale = Vector3.One;
        group.mainUI.Object.SetActive(objective.FinalUIText != "");
        SortChildren();
        group.onUIUpdate.Raise(objective);
    }
}

/// <summary>Sees each group of the panel through its entry.</summary>
public sealed class ObjectivesManager : Component
{
    /// <summary>None where no objectives are shown.</summary>
    public static ObjectivesManager? Instance { get; private set; }

    /// <summary>An objective that is told of its display now waits a frame with passing that on.</summary>
    public bool updatingObjectives { get; private set; }

    protected override void OnCreate() => Instance = this;

    public IEnumerator ObjectiveAnimationEnd(Objective objective, ClipPlayer entry, ObjectiveObjectManager group)
    {
        while (entry.Alive() && entry.IsPlaying)
        {
            // Nobody reads it under a prompt: it is in the list when that is gone.
            if (Tutorial.IsTutorialDisplaying)
                entry.Time = entry.Length;
            yield return null;
        }
        if (!entry.Alive())
            yield break;
        updatingObjectives = true;
        objective.FinishDisplaying();
        updatingObjectives = false;
        yield return null;
        if (group.Alive() && !entry.IsPlaying)
            ObjectiveText.Instance.OrNone()?.Settle(group, objective);
    }
}
