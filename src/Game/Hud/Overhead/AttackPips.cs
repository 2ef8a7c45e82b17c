/// <summary>A row with a pip for each attack that a unit has in a turn.</summary>
public abstract class AttackPips<TPip> : GameBehaviour where TPip : AttackActionUIElement
{
    // A unit with more has them without end.
    const int mostPips = 10;

    /// <summary>One pip's template.</summary>
    public TPip? uiElementPrefab;

    /// <summary>Told when the row is shown, and when it is hidden.</summary>
    public readonly EventList onReveal = new(), onHide = new();

    readonly Listening on = new();
    readonly List<TPip> pooledElements = [];
    Entity? user;
    int displayed;

    public IEnumerable<TPip> displayedElements => pooledElements.Take(displayed);

    public void InitAttackActionDisplay(Entity? entity)
    {
        if (!entity.Alive() || !entity.MainAttack.Alive() || !uiElementPrefab.Alive())
            return;
        user = entity;
        DisplayAll();
        on.Change(user.attackActions.data, (_, _) => UpdateLayout());
        on.Change(user.attackActions.max, (_, _) => DisplayAll());
        on.Add(user.events.onRevive, DisplayAll);
    }

    void DisplayAll() =>
        Display(user.OrNone() is { IsAlive: true, attackActions.max.Value: > 0 and <= mostPips and var most } ? most : 0);

    void Display(int count)
    {
        while (pooledElements.Count < count)
            pooledElements.Add(uiElementPrefab!.Object.Copy(Object).Get<TPip>()!);
        displayed = count;
        for (var i = 0; i < pooledElements.Count; i++)
            pooledElements[i].Object.SetActive(i < count);
        UpdateLayout();
    }

    void UpdateLayout()
    {
        for (var i = 0; i < displayed; i++)
            pooledElements[i].IsSpent = i >= user!.attackActions.data.Value;
    }

    public void Reveal()
    {
        if (user.OrNone()?.uiInfo.OrNone() is not { } info)
            return;
        Object.SetActive(info.DisplayAttackActions);
        onReveal.Raise();
    }

    public void Hide()
    {
        onHide.Raise();
        Object.SetActive(false);
    }

    /// <summary>A save brings its unit's health and attacks without a word.</summary>
    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        DisplayAll();
    }

    protected override void OnDestroy() => on.End();
}

/// <summary>One attack. The animator below it is told by "UIActive" whether it is still to be had.</summary>
public class AttackActionUIElement : Component
{
    public bool IsSpent
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Show();
        }
    }

    protected override void OnEnable() => Show();

    protected virtual void Show() => Below<Animator>(inactive: true).OrNone()?.SetBool("UIActive", !IsSpent);
}

namespace UI.Battle
{
    /// <summary>Spent pips leave the row.</summary>
    public sealed class AttackActionUILayout : AttackPips<AttackActionUI>
    {
        /// <summary>Stays at the row's end.</summary>
        public Transform? buffArrowUI;

        protected override void OnChildrenChanged()
        {
            if (buffArrowUI.Alive())
                buffArrowUI.Object.SiblingIndex = Object.Children.Count;
        }
    }

    /// <summary>A pip that gives up its room once it is spent.</summary>
    public sealed class AttackActionUI : AttackActionUIElement
    {
        /// <summary>Seconds that its going takes.</summary>
        public float animationDuration;

        Routine? leaving;

        RectTransform Rect => (RectTransform)Transform;

        protected override void Show()
        {
            base.Show();
            leaving?.Stop();
            if (IsSpent && Object.Active)
                leaving = Run(Leave());
            else
                Rect.IgnoresLayout = IsSpent;
        }

        IEnumerator Leave()
        {
            yield return Wait.Seconds(animationDuration);
            Rect.IgnoresLayout = true;
        }
    }
}
