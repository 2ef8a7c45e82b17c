/// <summary>A unit's health as two numbers and a bar, which slides to every new value by its whole length in a second.</summary>
public abstract class SlidingHealth(int limit) : OverheadPiece
{
    /// <summary>Show the most health and the present one; either may be left out.</summary>
    public Label? maxHealthText, currentHealthText;

    Routine? slide;

    /// <summary>The share of the bar that is drawn now.</summary>
    public float barValue { get; private set; }

    float Share => entity.health.data.Value >= limit ? 1 : ShareOf(entity.health.data.Value);

    protected float ShareOf(float health) => entity.health.max.Value > 0 ? health / entity.health.max.Value : 0;

    protected abstract void Draw(float share);

    protected override void SetUp()
    {
        Object.SetActive(entity.uiInfo.OrNone() is not { DisplayHealth: false });
        barValue = Share;
        Follow(entity.health, SetValues);
    }

    // What happened to it unseen isn't played back.
    protected override void OnEnable()
    {
        if (entity.Alive())
            Draw(barValue = Share);
    }

    void SetValues()
    {
        maxHealthText.Show(HudText.Below(limit, entity.health.max.Value));
        currentHealthText.Show(HudText.Below(limit, entity.health.data.Value));
        slide?.Stop();
        if (IsActiveAndEnabled)
            slide = Run(Slide(Share));
    }

    IEnumerator Slide(float goal)
    {
        for (Draw(barValue); barValue != goal; Draw(barValue = Maths.MoveToward(barValue, goal, Time.Step)))
            yield return null;
    }
}

namespace UI.Battle
{
    /// <summary>A bar of health that fills, and marks the part that abilities have added.</summary>
    public sealed class HealthBar() : SlidingHealth(999)
    {
        /// <summary>Filled by the health that is left, and by that which is lost.</summary>
        public Picture fill = null!, emptyFill = null!;

        /// <summary>Filled by the added health, and by all that isn't added; the second may be left out.</summary>
        public Picture? extraHealthFill, emptyFillMask;

        /// <summary>The fill's colour for the humans, and for all others.</summary>
        public Colour humanColour = Colour.White, alienColour = Colour.White;

        float extraMaxHealth;

        protected override void SetUp()
        {
            base.SetUp();
            On.Add(entity.events.onExtraMaxHealthChanged, OnExtraMaxHealthChanged);
            On.Add(entity.events.onFactionChange, (_, _) => Draw(barValue));
            OnExtraMaxHealthChanged(0);
        }

        protected override void Draw(float share)
        {
            (fill.Fill, emptyFill.Fill) = (share, 1 - share);
            fill.Tint = entity.faction == Faction.Human ? humanColour : alienColour;
        }

        void OnExtraMaxHealthChanged(float change)
        {
            extraMaxHealth = MathF.Max(0, extraMaxHealth + change);
            if (extraHealthFill.Alive())
                extraHealthFill.Fill = ShareOf(extraMaxHealth);
            if (emptyFillMask.Alive())
                emptyFillMask.Fill = 1 - ShareOf(extraMaxHealth);
        }
    }
}
