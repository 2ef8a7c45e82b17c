using Tarnwick.Utils;

/// <summary>One row of the panel.</summary>
public sealed class ObjectiveUI : Component
{
    /// <summary>Says what is to be done.</summary>
    public Label mainText = null!;

    /// <summary>Says how far the objective has come.</summary>
    public Label statusText = null!;

    /// <summary>The hint line; a sub-objective's row needs none.</summary>
    public HintUI? hintUI;

    /// <summary>Stands in for the box in a row that has neither box nor counter.</summary>
    public SceneObject? emptySpace;

    /// <summary>The box.</summary>
    public CheckboxUI checkbox = null!;

    /// <summary>The arrows beside a counter.</summary>
    public CounterArrowsUI counterUI = null!;

    /// <summary>Its counter has risen, or fallen.</summary>
    public readonly EventList<Objective> onCounterUp = new(), onCounterDown = new();

    readonly Listening forGood = new(), whileShown = new();
    ObjectiveObjectManager? manager;

    public Objective? connectedObjective { get; private set; }

    public void Init(ObjectiveObjectManager group, Objective objective)
    {
        (manager, connectedObjective) = (group, objective);
        (objective.manager, objective.ui) = (group, this);
        statusText.Text = "";
        Get<UIObjectiveSounds>().OrNone()?.Init(forGood);
        forGood.Add(group.onUIUpdate, _ => UpdateHint());
        var isCounter = objective.FinalStatusInfoText.Contains('/');
        checkbox.Object.SetActive(objective.showCheckbox);
        counterUI.Object.SetActive(isCounter);
        emptySpace.OrNone()?.SetActive(!objective.showCheckbox && !isCounter);
        // A row that is built after a load has missed the event.
        if (objective.CurrentStatus is ObjectiveStatus.Completed or ObjectiveStatus.Failed)
            checkbox.SetMode(objective.CurrentStatus == ObjectiveStatus.Failed ? CheckboxOption.Fail : CheckboxOption.Complete);
        forGood.Add(objective.onReveal, () => checkbox.SetMode(CheckboxOption.None));
        forGood.Add(objective.onComplete, () => checkbox.SetMode(CheckboxOption.Complete));
        forGood.Add(objective.onFail, () => checkbox.SetMode(CheckboxOption.Fail));
        onCounterUp.Add(_ => counterUI.DoUp());
        onCounterDown.Add(_ => counterUI.DoDown());
        UpdateHint();
    }

    // Texts may name keys, which change in the menu and with the device.
    protected override void OnEnable()
    {
        whileShown.Add(Input.WhenDeviceChanged, _ => UpdateHint());
        if (TimeManager.Instance.Alive())
            whileShown.Add(TimeManager.Instance.onResume, UpdateHint);
    }

    protected override void OnDisable() => whileShown.End();
    protected override void OnDestroy() => forGood.End();

    /// <summary>Brings all its texts up to date.</summary>
    public void UpdateHint()
    {
        if (connectedObjective.OrNone() is not { } objective || !this.Alive())
            return;
        mainText.Text = objective.FinalUIText;
        var (shown, status) = (statusText.Text, objective.FinalStatusInfoText);
        statusText.Text = status;
        statusText.Object.SetActive(status != "");
        if (ExtractNumber(shown) is >= 0 and var old && ExtractNumber(status) is >= 0 and var now && now != old)
            (now > old ? onCounterUp : onCounterDown).Raise(objective);
        if (hintUI.Alive() && !objective.IsSubObjective && manager.OrNone()?.SpawnAnimation.OrNone() is { IsPlaying: false })
            hintUI.Offer(objective.FinalHintText);
    }

    /// <summary>The number before the slash; -1 for no text.</summary>
    public static int ExtractNumber(string text) =>
        text.Split('/', StringSplitOptions.RemoveEmptyEntries) is [var first, ..] ? StringParse.ToInt(first) : -1;
}
