using Tarnwick.Saving;

/// <summary>A battle's menu. Whoever leaves by it or closes the window finds the battle saved, or is asked about what he loses.</summary>
public abstract class BattleMenu : Component
{
    const string lossWarning = "ui/battle/leave/unsaved", lessonWarning = "ui/battle/leave/lesson", planWarning = "ui/battle/leave/plan";

    /// <summary>Locked while the battle can't be saved.</summary>
    public Button? saveButton;

    /// <summary>Asked before a battle is left that goes on.</summary>
    public SceneObject leaveQuestion = null!;

    /// <summary>The question's words, which say what the player loses.</summary>
    public Localize leaveWords = null!;

    /// <summary>Says that the orders for the group attack are taken back.</summary>
    public SceneObject planNotice = null!;

    /// <summary>The menu is open for nothing but the question, and goes with it.</summary>
    bool isOpenToAsk;

    /// <summary>Where the player is going: to the menus, or out of the program.</summary>
    Action wayOut = Loop.Quit;

    protected abstract void Open();
    protected abstract void Close();

    /// <summary>The battle stands still behind the menu: what keeps it from being saved doesn't end there, and is told.</summary>
    protected void OfferSave()
    {
        var isAtRest = SaveManager.IsSavingAllowed || GroupAttack.Instance.IsSomeOneGroupAttacking && Moment.IsAtRest;
        saveButton.OrNone()?.Interactable = isAtRest && !Lesson.IsUnderWay;
        saveButton.OrNone()?.Get<SaveGameButton>()!.outcome.Show(isAtRest ? "" : LocaliseUtil.GetTerm("ui/battle/save_later"));
    }

    protected override void OnStep()
    {
        if (!isOpenToAsk || leaveQuestion.ActiveSelf)
            return;
        isOpenToAsk = false;
        Close();
    }

    /// <summary>Before the player saves: no save holds orders that wait.</summary>
    public void GiveUpPlan()
    {
        planNotice.SetActive(GroupAttack.Instance.IsSomeOneGroupAttacking);
        GroupAttack.Instance.CancelGroupAttack();
    }

    /// <summary>The player has agreed to what the question says.</summary>
    public void LeaveAsAgreed()
    {
        isOpenToAsk = false;
        if (leaveWords.Term is lossWarning or lessonWarning)
            wayOut();
        else
            LeaveWithoutPlan().Forget();
    }

    /// <summary>The window's own button leaves the battle as the menu's does. Who has been asked can also close it for an answer.</summary>
    protected override bool MayClose()
    {
        if (InitialisationManager.initialising || Transitions.IsTransitioning)
            return true;
        if (!leaveQuestion.Active)
            LeaveBy(Loop.Quit).Forget();
        else if (Interface.IsSeen)
        {
            wayOut = Loop.Quit;
            LeaveAsAgreed();
        }
        return false;
    }

    /// <param name="question">Asked though nothing is lost; empty for none.</param>
    protected async Task LeaveBy(Action way, string question = "")
    {
        wayOut = () =>
        {
            // A battle that goes on waits, whatever is done in the menus.
            SaveManager.ownSlot = GameStateManager.IsOver ? SaveManager.ownSlot : "";
            way();
        };
        var words = GroupAttack.Instance.IsSomeOneGroupAttacking ? planWarning : Lesson.IsUnderWay ? lessonWarning
            : SaveManager.IsSavingAllowed ? question : lossWarning;
        if (SaveManager.IsKept && words != planWarning || words == "" && await SaveManager.SaveGame() is not null)
            wayOut();
        else
            Ask(words == "" ? lossWarning : words);
    }

    async Task LeaveWithoutPlan()
    {
        if (GroupAttack.Instance.IsSomeOneGroupAttacking)
        {
            GroupAttack.Instance.CancelGroupAttack();
            // Until then the orders are still there.
            await Wait.Frame;
        }
        await LeaveBy(wayOut);
    }

    /// <summary>In other words it is another question, which the player is to read first, too.</summary>
    void Ask(string words)
    {
        isOpenToAsk |= !PauseMenuButton.IsMenuOpen;
        Open();
        leaveQuestion.SetActive(false);
        leaveWords.Term = words;
        leaveQuestion.SetActive(true);
    }
}
