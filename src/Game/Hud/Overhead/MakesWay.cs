using UI.Battle;

/// <summary>The lesson's box. It goes to another place while it would cover fewer there of whom the lesson speaks.</summary>
[StepOrder(3)]
public sealed class MakesWay : Component
{
    /// <summary>The way to the other place, in units of its screen.</summary>
    public Vector2 way;

    /// <summary>What goes along.</summary>
    public List<RectTransform> followers = [];

    Vector2 gone;

    /// <summary>The part of the screen that the open box fills.</summary>
    public static List<Bounds> Boxes => Scenes.All<MakesWay>().Living().ConvertAll(box => FreePlace.Of((RectTransform)box.Transform));

    /// <summary>The humans, the alien that has the orders, what it is to be sent to, and the description that the player reads.</summary>
    static List<Bounds> Subjects
    {
        get
        {
            var thing = BattleTutorial.Instance.OrNone()?.activeSelectableObject.OrNone();
            var places = SignSpacing.PlacesOf(unit => unit.faction == Faction.Human || unit.Object == thing
                || unit == FindInteractableObjects.SelectedUnit);
            if (thing.OrNone()?.Get<Tile>().Alive() == true)
                places.AddRange(FreePlace.OnTile(thing!));
            places.AddRange(Scenes.All<ActiveAbilityButton>().FindAll(static button => button.descriptionFade.Object.Active)
                .ConvertAll(static button => FreePlace.Of((RectTransform)button.descriptionFade.Transform)));
            return places;
        }
    }

    protected override void OnLateStep()
    {
        var (place, subjects) = (FreePlace.Of((RectTransform)Transform), Subjects);
        var now = Covered(way) < Covered(Vector2.Zero) ? way : Vector2.Zero;
        if (now == gone)
            return;
        foreach (var box in followers.Living().Append((RectTransform)Transform))
            box.Place += now - gone;
        gone = now;

        int Covered(Vector2 there)
        {
            var step = new Vector3(there - gone, 0) * Screen.Scale;
            return subjects.Count(new Bounds(place.Low + step, place.High + step).Overlaps);
        }
    }
}
