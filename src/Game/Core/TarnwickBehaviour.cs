using Tarnwick.Saving;

namespace Tarnwick;

/// <summary>A component that finishes its set-up once its level, and the save if there is one, is in place.</summary>
public abstract class TarnwickBehaviour : Component
{
    /// <summary>Tells apart several of one class on one object: saves match them by it.</summary>
    [GameSave] public int BEHAVIOUR_INDEX;

    /// <summary>The set-up is done.</summary>
    [GameSave] public bool isLoaded;

    // In this very run. What was switched off when it was saved still has to finish, once it comes back.
    bool isSetUp;

    protected override void OnAttach()
    {
        foreach (var other in Object.Components)
            if (other != this && other.GetType() == GetType())
                BEHAVIOUR_INDEX = Math.Max(BEHAVIOUR_INDEX, ((TarnwickBehaviour)other).BEHAVIOUR_INDEX + 1);
    }

    protected override void OnFirstStep()
    {
        // Whoever was there when the battle started has its turn in the start-up's passes.
        if (!LoadLevelManager.loadingFromMenu && !InitialisationManager.initialising && !isSetUp)
            FinishSetUp().Forget();
    }

    async Task FinishSetUp()
    {
        if (!isLoaded)
            await OnPostLoadFirst();
        if (this.Alive())
            await OnPostLoad();
    }

    /// <summary>Set-up that only a fresh level needs: a save brings its results.</summary>
    public virtual Task OnPostLoadFirst() => Task.CompletedTask;

    /// <summary>Set-up after every load, fresh or saved.</summary>
    public virtual Task OnPostLoad()
    {
        isLoaded = isSetUp = true;
        return Task.CompletedTask;
    }
}
