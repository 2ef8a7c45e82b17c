/// <summary>
/// Finds a place on the screen for what floats over each unit, where it covers neither a creature, nor another's signs, nor those
/// on the floor.
/// </summary>
[StepOrder(2)]
public sealed class SignSpacing : Component
{
    /// <summary>How far a sign may go from its unit, in halves of its height.</summary>
    const int reach = 10;

    /// <summary>The places are found anew after so many frames: a sign takes longer to come to its own.</summary>
    const int framesBetween = 4;

    /// <summary>The nearest first. Down counts double: there it would seem to belong to whoever stands before its unit.</summary>
    static readonly Vector3[] ways = [..
        from x in Enumerable.Range(-reach, 2 * reach + 1)
        from y in Enumerable.Range(-reach, 2 * reach + 1)
        orderby new Vector2(x, y < 0 ? 2 * y : y).Length()
        select new Vector3(x, y, 0)];

    /// <summary>Pixels that stay free between two.</summary>
    public float gap = 2;

    static readonly List<LifeformUIParentWorldCanvas> signs = [];

    List<Bounds> onFloor = [];

    /// <summary>The parts of the screen that the units fill which the player sees, each with its signs.</summary>
    public static List<Bounds> Units => PlacesOf(static _ => true);

    public static List<Bounds> PlacesOf(Predicate<Entity> which) => signs.Living()
        .FindAll(sign => sign.Above<Entity>().OrNone() is { } unit && which(unit))
        .ConvertAll(static sign => Flat(sign.Body.With(sign.Place)));

    static Bounds Flat(Bounds place) => new(place.Low with { Z = 0 }, place.High with { Z = 0 });

    protected override void OnDisable() => signs.Clear();

    protected override void OnLateStep()
    {
        if (Camera.Main.OrNone() is not { } eye)
            return;
        if (Time.Frame % framesBetween == 0)
            FindPlaces(eye);
        foreach (var sign in signs)
            if (sign.Alive())
                sign.TakePlace(eye);
    }

    void FindPlaces(Camera eye)
    {
        signs.Clear();
        onFloor = FloorSign.PlacesSeenBy(eye);
        foreach (var unit in LifeformManager.Instance.AllEntities)
            if (unit.OrNone()?.uiInfo.OrNone()?.uiParent.OrNone() is { } sign && sign.FindPlace(eye))
                signs.Add(sign);
        for (var i = 0; i < signs.Count; i++)
            signs[i].Place = FreePlace(i);
    }

    /// <summary>Where there is none, rather over a creature than over the signs that have theirs.</summary>
    Bounds FreePlace(int index)
    {
        var (home, second) = (signs[index].Home, default(Bounds?));
        foreach (var way in ways)
        {
            var shift = way * home.Size.Y / 2;
            var place = new Bounds(home.Low + shift, home.High + shift);
            if (CoversSign(place, index))
                continue;
            if (!CoversBody(place))
                return place;
            second ??= place;
        }
        return second ?? home;
    }

    bool CoversSign(in Bounds place, int before)
    {
        for (var i = 0; i < before; i++)
            if (Covers(place, signs[i].Place))
                return true;
        foreach (var sign in onFloor)
            if (Covers(place, sign))
                return true;
        return false;
    }

    bool CoversBody(in Bounds place)
    {
        foreach (var sign in signs)
            if (Covers(place, sign.Body))
                return true;
        return false;
    }

    bool Covers(in Bounds one, in Bounds other) =>
        one.Low.X < other.High.X + gap && other.Low.X < one.High.X + gap
        && one.Low.Y < other.High.Y + gap && other.Low.Y < one.High.Y + gap;
}
