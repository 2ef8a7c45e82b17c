using QUON.Utils;
using UI.Battle;

// What floats over the unit, and lies on its tiles.
public sealed partial class UIInfo
{
    bool isInfoShown;
    APCounter? apCounter;
    AttackActionUILayout? attackActionDisplay;

    void AddSigns(DefaultPrefabs templates)
    {
        GroupAttackTile = Attach(templates.groupAttackTile);
        GroupAttackTile.OrNone()?.SetActive(false);
        if (Attach(templates.unitWorldspaceCanvasNew.OrNone()?.Object).OrNone() is not { } canvas)
            return;
        canvas.Transform.LocalPosition = new(0, worldCanvasOffset, 0);
        uiParent = canvas.Get<LifeformUIParentWorldCanvas>();
        groupAttackMarker = canvas.Below<GroupAttackUIMarker>(inactive: true);
        attackActionDisplay = canvas.Below<AttackActionUILayout>();
        attackActionDisplay.OrNone()?.InitAttackActionDisplay(user);
        EnableWorldCanvasInfo(true);
    }

    SceneObject? Attach(SceneObject? template)
    {
        var sign = template.OrNone()?.Copy(Object);
        if (sign.Alive())
            sign.Tag = "NoSave";
        return sign;
    }

    void OnSightChange()
    {
        EnableWorldCanvasInfo(true);
        OnUIColliderUpdate();
    }

    void OnSurroundingsChange()
    {
        OnUIColliderUpdate();
        if (attackActionDisplay.Alive() && attackActionDisplay.Object.ActiveSelf != (isInfoShown && DisplayAttackActions))
            EnableWorldCanvasInfo(isInfoShown);
    }

    /// <summary>Shows or hides what floats over the unit, as far as the player may see the unit.</summary>
    public void EnableWorldCanvasInfo(bool enable)
    {
        if (!uiParent.Alive())
            return;
        isInfoShown = enable;
        ChangeAPCounterState(enable);
        uiParent.EnableStatsBar(enable && displayStatsBar && IsInView);
        if (enable && DisplayAttackActions)
            attackActionDisplay.OrNone()?.Reveal();
        else
            attackActionDisplay.OrNone()?.Hide();
    }

    public void ChangeAPCounterState(bool state)
    {
        if (!uiParent.Alive())
            return;
        var isShown = state && displayAPCounter && IsInView;
        uiParent.EnableAPCounterBar(isShown);
        if (isShown && !apCounter.Alive())
        {
            apCounter = uiParent.Below<APCounter>().OrNone() ?? BorrowCounter(uiParent);
            ShowPoints();
        }
        apCounter.OrNone()?.Object.SetActive(isShown);
    }

    static APCounter? BorrowCounter(LifeformUIParentWorldCanvas canvas)
    {
        var counter = DefaultPrefabs.Instance.apCounter.OrNone() is { } template ? ObjectPool.Spawn(template) : null;
        canvas.ResetApCounter(counter.OrNone()?.Transform);
        return counter;
    }

    void ShowPoints() => apCounter.OrNone()?.SetAPStringText($"{user.ap.data.Value}");

    /// <summary>Lays the sign of a watch on a tile. One that the unit laid earlier stays where it is.</summary>
    public void AddOverwatchTile(Transform? place)
    {
        if (!place.Alive() || DefaultPrefabs.Instance.OrNone()?.overwatchTile.OrNone() is not { } template)
            return;
        // Each lies a hair above those that are there, or they would flicker.
        var below = Grid.Instance.GetGridObjectsWithComponent<OverwatchTile>(place.Position).Count;
        overwatchTile =
            InstantiateWrapper.Instantiate(template, place.Position + new Vector3(0, 0.005f * below, 0), Quaternion.Identity);
        overwatchTile.SetParent(Grid.Instance.Object);
    }

    public void RemoveOverwatchTile() => overwatchTile.OrNone()?.Destroy();
}

/// <summary>Marks the sign on a tile that a unit watches over.</summary>
public sealed class OverwatchTile : Component;
