/// <summary>Carries its object from point to point when a level's scripting says so.</summary>
public sealed class MoveObject : Component
{
    /// <summary>The points to which the object can go; it begins at the first.</summary>
    public List<Transform?> movePositions = [];

    /// <summary>Where its last smooth move has ended. A teleport doesn't count.</summary>
    [GameSave] Transform? currentTransform;

    /// <summary>The index of the point where the object is; -1 when it is at none of them.</summary>
    public int CurrentIndex => currentTransform.Alive() ? movePositions.IndexOf(currentTransform) : -1;

    Transform? Next => CurrentIndex is >= 0 and var index ? movePositions[(index + 1) % movePositions.Count] : null;

    // A save has named its point by now.
    protected override void OnFirstStep() => Jump(currentTransform = currentTransform.OrNone() ?? movePositions.FirstOrDefault());

    public void TeleportToIndex(int index)
    {
        if (IsValid(index, "teleport"))
            Jump(movePositions[index]);
    }

    public void TeleportToNextPosition() => Jump(Next);
    public void LerpToNextPosition(float time) => Run(Move(Next, time));

    public void LerpToPositionDirect(int index, float time)
    {
        if (IsValid(index, "lerp"))
            Run(Move(movePositions[index], time));
    }

    /// <summary>Moves the object to a point by way of those in between, round the end of the list if need be.</summary>
    public void LerpToPositionOrdered(int index, float timePerPoint)
    {
        if (IsValid(index, "lerp"))
            Run(MoveInOrder(index, timePerPoint));
    }

    bool IsValid(int index, string how)
    {
        var isValid = index >= 0 && index < movePositions.Count;
        if (!isValid)
            Log.Error($"{Name} attempted to {how} to an invalid index");
        return isValid;
    }

    void Jump(Transform? point)
    {
        if (point.Alive())
            Transform.Position = point.Position;
    }

    IEnumerator MoveInOrder(int goal, float secondsEach)
    {
        for (var index = CurrentIndex; index != goal;)
            yield return Move(movePositions[index = (index + 1) % movePositions.Count], secondsEach);
    }

    IEnumerator Move(Transform? point, float seconds)
    {
        if (!point.Alive())
            yield break;
        var (from, to) = (Transform.Position, point.Position);
        for (var time = Time.Step; time < seconds; time += Time.Step)
        {
            Transform.Position = Vector3.Lerp(from, to, time / seconds);
            yield return null;
        }
        (Transform.Position, currentTransform) = (to, point);
    }
}
