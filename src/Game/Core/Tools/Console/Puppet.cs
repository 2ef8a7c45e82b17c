using Game;

namespace Tarnwick;

/// <summary>
/// Lets a developer's commands play a unit: "Matriarch.Puppet.walkTo = 4 5". Each member is an order; they are carried out
/// one after another, by the battle's own rules and for its own prices.
/// </summary>
public sealed class Puppet : Component
{
    readonly Queue<IEnumerator> orders = [];
    Routine? obeying;

    /// <summary>Selects the unit and shows its way to a cell.</summary>
    public Vector2 previewTo { set => Order(Preview(value)); }

    /// <summary>Walks to a cell, out of a hiding spot too.</summary>
    public Vector2 walkTo { set => Order(Walk(value)); }

    /// <summary>Walks to the locker or vent nearest to a cell, and goes in.</summary>
    public Vector2 hideAt { set => Order(Hide(value)); }

    /// <summary>From inside a vent to the opening nearest to a cell.</summary>
    public Vector2 crawlTo { set => Order(Crawl(value)); }

    /// <summary>A hit that no armour stops.</summary>
    public int hurt { set => Order(Hurt(value)); }

    /// <summary>So many action points, in this turn and every further one.</summary>
    public int points { set => Order(Once(() => Body.SetActionPoints(value))); }

    public bool IsBusy => obeying is { IsDone: false };

    Entity Body => Get<Entity>()!;

    void Order(IEnumerator steps)
    {
        orders.Enqueue(steps);
        if (!IsBusy)
            obeying = Run(Obey());
    }

    IEnumerator Obey()
    {
        while (orders.TryDequeue(out var order))
        {
            yield return Wait.Until(() => !InitialisationManager.initialising && !TurnManager.IsSomeoneDoingSomething);
            if (Body.IsAlive)
                yield return order;
        }
    }

    IEnumerator Preview(Vector2 cell) => Once(() =>
    {
        FindInteractableObjects.Instance.Select(Body.hidingSpot.OrNone()?.Object.OrNone() ?? Object);
        PathPrediction.Instance.PredictPath(Body, TileAt(cell).OrNone()?.pathNode);
        Expect(PathPrediction.Instance.predictionPath.Count > 0, "see a way to", cell);
    });

    IEnumerator Walk(Vector2 cell)
    {
        var goal = TileAt(cell);
        if (goal.Alive())
        {
            yield return ComeOut();
            yield return Do(DefaultActions.Instance.move, goal.Object);
        }
        Expect(goal.Alive() && Body.CurrentTile == goal, "walk to", cell);
    }

    IEnumerator Hide(Vector2 cell)
    {
        var spot = Scenes.All<HidingSpot>().Lowest(one => Distance(one, cell));
        if (spot.Alive())
        {
            yield return ComeOut();
            yield return Do(DefaultActions.Instance.enterHidingSpot, spot.Object);
        }
        Expect(spot.Alive() && Body.hidingSpot == spot, "hide at", cell);
    }

    IEnumerator Crawl(Vector2 cell) => Once(() =>
    {
        var vent = Body.hidingSpot.OrNone()?.vent.OrNone();
        var way = vent.OrNone()?.connections.Lowest(one => Distance(one.otherHidingSpot!, cell));
        var hasMoved = vent.Alive() && vent.EnterTransferSystem(way);
        if (hasMoved)
            FindInteractableObjects.Instance.Select(Body.hidingSpot!.Object);
        Expect(hasMoved, "crawl to", cell);
    });

    IEnumerator Hurt(int damage) => Once(() => Body.Damage(new(damage, DamageType.Melee, _attacker: null, Object,
        _cause: null, _ignoreArmour: true, _isRetaliation: false, _damagingWeapon: null)));

    IEnumerator ComeOut()
    {
        if (Body.hidingSpot.OrNone() is { } spot)
            yield return Do(DefaultActions.Instance.exitHidingSpot, spot.ExternalTile!.Object);
    }

    IEnumerator Do(SceneObject? action, SceneObject target) => Body.actions!.DoAction(action, target);

    void Expect(bool isDone, string what, Vector2 cell)
    {
        if (!isDone)
            Log.Warning($"{Name} can't {what} {cell.X} {cell.Y}; it has {Body.ap.data.Value} action points.");
    }

    static IEnumerator Once(Action deed)
    {
        deed();
        yield break;
    }

    static Tile? TileAt(Vector2 cell) => Grid.Instance.GetGridObject<Tile>(IntVector2.zero + cell);

    static float Distance(HidingSpot spot, Vector2 cell) =>
        Vector3.Distance(spot.Transform.Position, Grid.Instance.GetPositionFromGridSpace(IntVector2.zero + cell));
}
