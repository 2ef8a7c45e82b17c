/// <summary>Moves what floats over neighbours apart on the screen, where one would cover the other.</summary>
[StepOrder(2)]
public sealed class SignSpacing : Component
{
    /// <summary>More than any crowd has needed.</summary>
    const int mostRounds = 50;

    /// <summary>Pixels that stay free between two.</summary>
    public float gap = 2;

    readonly List<LifeformUIParentWorldCanvas> signs = [];

    protected override void OnLateStep()
    {
        if (Camera.Main.OrNone() is not { } eye)
            return;
        signs.Clear();
        foreach (var unit in LifeformManager.Instance.AllEntities)
            if (unit.OrNone()?.uiInfo.OrNone()?.uiParent.OrNone() is { } sign && sign.FindPlace(eye))
                signs.Add(sign);
        PushApart();
        foreach (var sign in signs)
            sign.TakePlace(eye);
    }

    void PushApart()
    {
        var isCrowded = true;
        for (var round = 0; round < mostRounds && isCrowded; round++)
        {
            isCrowded = false;
            for (var i = 0; i < signs.Count; i++)
                for (var j = 0; j < i; j++)
                    isCrowded |= PushApart(signs[i], signs[j]);
        }
    }

    bool PushApart(LifeformUIParentWorldCanvas one, LifeformUIParentWorldCanvas other)
    {
        var (a, b) = (one.Place, other.Place);
        var overlap = Vector3.Min(a.High, b.High) - Vector3.Max(a.Low, b.Low) + new Vector3(gap);
        if (overlap.X <= 0 || overlap.Y <= 0)
            return false;
        var push = overlap.X < overlap.Y ? new Vector3(overlap.X / 2, 0, 0) : new Vector3(0, overlap.Y / 2, 0);
        // They keep the order of their units, or nobody would know whose is whose.
        if (Vector3.Dot(one.Home.Centre - other.Home.Centre, push) < 0)
            push = -push;
        one.Place = new(a.Low + push, a.High + push);
        other.Place = new(b.Low - push, b.High - push);
        return true;
    }
}
