using QUON.Utils;
using ZORV_HORDE.Environment;

/// <summary>How a dead unit leaves play once its figure has shown the death, and the pile that it leaves behind.</summary>
static class Death
{
    /// <summary>The unit itself runs only what is seen: that ends when it is switched off, and it still leaves play.</summary>
    /// <param name="isLoaded">The unit was dead when the battle was saved, and may have left its pile already.</param>
    public static IEnumerator LeavePlay(Entity unit, EntityAnimationConfig figure, bool isLoaded)
    {
        // At once, under the body: who finds it would else be up to how far he has come when the body is gone.
        if (!isLoaded || !HasLeftPile(unit))
            LeavePile(unit).Forget();
        yield return figure.Run(figure.FlyOffAccessories());
        yield return figure.Run(figure.Vanish());
        figure.KeepSkin();
        unit.Exile();
    }

    /// <summary>The biomass that the unit is worth, as something to eat. A unit without any leaves none.</summary>
    public static async Task<Entity?> LeavePile(Entity unit)
    {
        Log.Info("Spawn pile called");
        // The unit may be gone when the template has loaded.
        var (worth, place, turn) = (unit.biomassWorth, unit.Transform.Position with { Y = 0.15f }, unit.Transform.Rotation);
        if (worth <= 0)
            return null;
        var size = worth < 5 ? 1 : worth < 9 ? 2 : 3;
        var template = await ResourceHelper.LoadCachedPrefab<Entity>($"PlayerUnits/BiomassPileLvl{size}");
        if (!template.Alive())
            return null;
        var pile = InstantiateWrapper.Instantiate(template, place, turn);
        if (EnvironmentManager.Instance.Alive())
            pile.Object.SetParent(EnvironmentManager.Instance.Object);
        pile.biomassWorth = worth;
        return pile;
    }

    static bool HasLeftPile(Entity unit) => LifeformManager.Instance.AllEntities.Living().Exists(other => other.HasLabel("Pile")
        && other.biomassWorth == unit.biomassWorth
        && Vector3.Distance(other.Transform.Position, unit.Transform.Position) < 0.5f);
}
