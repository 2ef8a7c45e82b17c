/// <summary>Hides itself where a purge has closed its unit's place off for good.</summary>
public sealed class HiddenByPurge : OverheadPiece
{
    protected override void SetUp()
    {
        On.FogChange(Update);
        Update();
    }

    void Update()
    {
        if (entity.CurrentTile.OrNone()?.tileFOW.fowState == TileVisibilityState.Purge)
            Object.SetActive(false);
    }
}

/// <summary>What a group attack will do to a unit, over its head.</summary>
public sealed class GroupAttackUIMarker : Component
{
    /// <summary>All that is seen of the marker.</summary>
    public SceneObject markerParent = null!;

    /// <summary>Shows the damage that the group attack will do.</summary>
    public Label damageTotalTMP = null!;

    /// <summary>Seen beside the damage while he suspects nothing of them.</summary>
    public SceneObject surpriseSign = null!;

    public void EnableMarkerUI(bool on) => markerParent.SetActive(on);
    public void SetDamageText(string text) => damageTotalTMP.Text = text;
}
