/// <summary>Queues a cutscene.</summary>
public sealed class PlayCutsceneAction : GameAction
{
    /// <summary>The cutscene that is queued.</summary>
    public Cutscene? cutsceneName;

    protected override void OnAction() => cutsceneName.OrNone()?.QueueCutscene();
}

/// <summary>Queues cutscenes for a list that can't refer to them.</summary>
public sealed class PlayCutsceneByName : Component
{
    public void PlayCutscene(string name)
    {
        foreach (var cutscene in CutsceneManager.Instance.AllLevelCutscenes.Living())
            if (cutscene.cutsceneName == name)
                cutscene.QueueCutscene();
    }
}

/// <summary>Hides what has set itself up until its scene comes; in a loaded battle it stays as it was.</summary>
public sealed class DeactivateOnStart : GameBehaviour
{
    public override Task OnPostLoadFirst()
    {
        Object.SetActive(false);
        Destroy();
        return base.OnPostLoadFirst();
    }
}

/// <summary>Finds a free place for what a scene brings in.</summary>
public sealed class AlterCutsceneObjects : Component
{
    /// <summary>The places where the thing may stand.</summary>
    public List<GridObject> allowedPositions = [];

    public void RepositionObject(SceneObject? thing)
    {
        if (!thing.Alive())
            Log.Error("No gameobject passed into the RepositionObject function.");
        else if (allowedPositions.Count == 0)
            Log.Error("No positions were passed into the allowedPositions list! Defaulting position.");
        else if (allowedPositions.Living().FindAll(IsFree).Rand().OrNone() is not { } place)
            Log.Warning("No unoccupied positions. Defaulting to original position");
        else
        {
            thing.Transform.Position = place.Transform.Position;
            thing.Get<GridObject>().OrNone()?.UpdateGridKey();
        }
    }

    static bool IsFree(GridObject place) => !place.GetRelativeGridObjectsWithComponent<Entity>().Exists(unit => unit.IsAlive);
}
