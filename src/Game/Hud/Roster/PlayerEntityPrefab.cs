using UI.Battle;

/// <summary>One alien's card in the roster. A click selects the alien.</summary>
public sealed class PlayerEntityPrefab : Icon
{
    /// <summary>Show the alien's name, its action points, its health and its attacks.</summary>
    public Label? entityName, actionPointsText, healthCounterText, attackCounterText;

    /// <summary>Shows the alien's portrait.</summary>
    public Picture potraitImage = null!;

    /// <summary>Fill with the alien's health and its attacks; either may be left out.</summary>
    public Slider? healthSlider, attackSlider;

    /// <summary>Seen while the alien is selected.</summary>
    public SceneObject OnSelectionOverlay = null!;

    /// <summary>Selects the alien.</summary>
    public Button OnClickButton = null!;

    readonly Listening on = new();

    public Entity? Entity => Data as Entity;

    public override void Refresh()
    {
        base.Refresh();
        on.End();
        OnSelectionOverlay.SetActive(false);
        if (Entity.OrNone() is not { } unit || unit.uiInfo.OrNone() is not { } info)
            return;
        entityName.Show(unit.DisplayName);
        potraitImage.Sprite = info.ProfilePicture;
        Follow(unit.ap, () => actionPointsText.Show(unit.ap.data.Value));
        Follow(unit.health, () => Show(unit.health, healthCounterText, healthSlider));
        Follow(unit.attackActions, () => Show(unit.attackActions, attackCounterText, attackSlider));
        on.Add(unit.events.onSelected, OnSelected);
        on.Add(unit.events.onDeselected, () => OnSelectionOverlay.SetActive(false));
        on.Add(OnClickButton.OnClick, SelectThisEntity);
        if (info.isSelected)
            OnSelected();
    }

    protected override void OnDestroy() => on.End();

    void Follow(ClampedInt stat, Action redraw)
    {
        on.Change(stat, redraw);
        redraw();
    }

    static void Show(ClampedInt stat, Label? text, Slider? bar)
    {
        text.Show($"{stat.data.Value} / {stat.max.Value}");
        if (!bar.Alive())
            return;
        // By way of 0, so that the bar is drawn anew when only the most has changed.
        (bar.High, bar.Value) = (stat.max.Value, 0);
        bar.Value = stat.data.Value;
    }

    void OnSelected()
    {
        OnSelectionOverlay.SetActive(true);
        Above<ScrollToPoint>(inactive: true).OrNone()?.SnapTo((RectTransform)Transform);
    }

    void SelectThisEntity()
    {
        if (Entity.OrNone() is not { IsAlive: true } unit || !Lesson.AllowsCardOf(unit))
            return;
        TutorialEvents.onTutObjectSelected.Raise(unit.Object);
        CycleUnitsButton.Visit(unit);
    }
}
