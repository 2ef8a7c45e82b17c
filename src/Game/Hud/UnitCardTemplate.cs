using UI.Battle;

/// <summary>The card of the selected unit: who it is, how it is, and what it can still do.</summary>
public sealed class UnitCardTemplate : Component
{
    public Picture? displaySprite;
    public Label? nameText;
    public HealthBar? healthBar;
    public Label? healthText;
    public Label? apText;

    /// <summary>Attacks that it has left this turn.</summary>
    public Label? aaText;
    public Label? armourText;

    /// <summary>Of its main attack.</summary>
    public Label? damageText;
    public Label? rangeText;
    public Label? Crit;
    public Label? Dodge;

    /// <summary>Panels of both sides; the one of the unit's is seen.</summary>
    public Picture? panel;
    public Skin? alienSkin;
    public Skin? humanSkin;

    public Entity? currentSelection { get; private set; }

    protected override void OnEnable()
    {
        var news = GlobalEventsManager.Instance;
        news.onHealthChanged.Add(OnChange);
        news.onAPChanged.Add(OnChange);
        news.onAAChanged.Add(OnChange);
        news.onEntityDeath += OnGone;
        news.onEntityExiled += OnGone;
    }

    protected override void OnDisable()
    {
        var news = GlobalEventsManager.Instance;
        news.onHealthChanged.Remove(OnChange);
        news.onAPChanged.Remove(OnChange);
        news.onAAChanged.Remove(OnChange);
        news.onEntityDeath -= OnGone;
        news.onEntityExiled -= OnGone;
    }

    public void ShowUI(Entity _entity)
    {
        currentSelection = _entity;
        Object.SetActive(true);
        healthBar.OrNone()?.Show(_entity);
        if (displaySprite.Alive())
            displaySprite.Sprite = _entity.uiInfo.OrNone()?.ProfilePicture;
        if (panel.Alive())
            panel.Skin = _entity.faction == Faction.Human ? humanSkin : alienSkin;
        Write(_entity);
    }

    public void Hide()
    {
        currentSelection = null;
        Object.SetActive(false);
    }

    void OnGone(Entity _entity)
    {
        if (_entity == currentSelection)
            Hide();
    }

    void OnChange(int _old, int _now, Entity _entity)
    {
        if (_entity == currentSelection)
            Write(_entity);
    }

    void Write(Entity entity)
    {
        Set(nameText, entity.DisplayName);
        Set(healthText, $"{entity.health.data.Value}/{entity.health.max.Value}");
        Set(apText, $"{entity.ap.data.Value}/{entity.ap.max.Value}");
        Set(aaText, $"{entity.attackActions.data.Value}/{entity.attackActions.max.Value}");
        Set(armourText, $"{entity.armour.data.Value}");
        Set(Dodge, $"{entity.dodge}%");
        var attack = entity.MainAttack;
        Set(damageText, attack.Alive() ? $"{attack.Damage}" : "-");
        Set(rangeText, attack.Alive() ? $"{attack.range}" : "-");
        Set(Crit, attack.Alive() ? $"{attack.Crit}%" : "-");
    }

    static void Set(Label? label, string text)
    {
        if (label.Alive())
            label.Text = text;
    }
}
