namespace Game.Actions;

/// <summary>Works at an interest point for some turns, until something disturbs the unit.</summary>
public sealed class EntityMaintenanceAction : BasicAction
{
    /// <summary>Seconds for which the figure may take to get up.</summary>
    const float patience = 5;

    /// <summary>The turns of work are drawn anew for each job: at least so many.</summary>
    public int minTurns = 2;

    /// <summary>The turns of work are drawn anew for each job: fewer than so many.</summary>
    public int maxTurns = 5;

    /// <summary>Turns that are left of the present job.</summary>
    [GameSave] int turnsToProcess;

    bool isListening, isFinishing;

    /// <summary>With a single place to work, it never leaves that by itself.</summary>
    bool HasOnePlace => user!.unit.OrNone() is { pointsOfInterest.Count: 1 };

    /// <summary>As long as it isn't 0, the figure works.</summary>
    public int TurnsToFix
    {
        get => user!.AniController.OrNone()?.GetInteger("TurnsToFix") ?? 0;
        private set => user!.AniController.OrNone()?.SetInt("TurnsToFix", value);
    }

    bool IsAtWork => user!.AniController.OrNone()?.AnimatorComponent.Alive() == true
        && (user.unit.OrNone() is not { } unit || unit.CivInterestPoint.Alive() && user.CurrentTile == unit.CivInteractTile);

    public override void Init(Entity user)
    {
        base.Init(user);
        if (isListening)
            return;
        isListening = true;
        user.events.onAlertStateChange.Add((_, _) => Disturb());
        user.events.onSoundHeard.Add((_, _, _) => Disturb());
        if (user.unit.Alive())
            user.unit.onInvestigateTileChanged.Add(Disturb);
    }

    void Disturb() => Run(FinishInteraction());

    public override void OnActionPrepare(object? target)
    {
        base.OnActionPrepare(target);
        if (turnsToProcess > 0)
        {
            if (!HasOnePlace)
                turnsToProcess--;
            return;
        }
        turnsToProcess = Chance.Between(minTurns, maxTurns);
        // Who is at work when the battle begins has nothing to remark on.
        if (user!.IsRendererVisible && !InitialisationManager.initialising)
            user.uiInfo.OrNone()?.SayMessage("WorkstationReached");
        if (user.AniController.OrNone() is not { } figure || user.unit.OrNone()?.CivInterestPoint.OrNone() is not { } place)
            return;
        figure.SetFloat("InteractVariation", place.animationVariation);
        figure.SetFloat("InteractAnimation", place.InteractAnimation(user));
    }

    /// <param name="target">What the unit looks at while it works.</param>
    public override IEnumerator DoAction(object? target)
    {
        if ((target as SceneObject).OrNone() is not { } focus)
            yield break;
        if (!IsAtWork)
        {
            turnsToProcess = TurnsToFix = 0;
            yield break;
        }
        if (TurnsToFix <= 0)
            yield return Face(user!, EntityRotation.RotationMethod.Smart, focus.Transform.Position - user!.Transform.Position);
        See(false);
        TurnsToFix = turnsToProcess;
        if (turnsToProcess > 0)
            user!.ap.data.Value = 0;
        else
            yield return FinishInteraction();
    }

    /// <summary>A unit sees nothing while it works.</summary>
    void See(bool canSee)
    {
        if (user!.vision.OrNone() is not { } eyes)
            return;
        eyes.canSee = canSee;
        eyes.ForceUpdateVision();
    }

    public IEnumerator FinishInteraction()
    {
        if (isFinishing)
            yield break;
        isFinishing = true;
        var wasWorking = TurnsToFix > 0;
        turnsToProcess = TurnsToFix = 0;
        if (user!.unit.Alive())
            user.unit.CivInteractTile = null;
        if (user.unit.OrNone()?.CivInteractPoint.OrNone() is { } place)
            place.isOccupied = false;
        // It looks up at once, however long its figure takes to get up.
        See(true);
        if (user.AniController.OrNone() is { } figure)
        {
            if (wasWorking)
                yield return figure.WaitWhileIn("InteractFinishing", patience);
            yield return StepBack(figure);
        }
        isFinishing = false;
    }

    /// <summary>The work took the figure away from its unit.</summary>
    IEnumerator StepBack(AnimatorController figure)
    {
        for (var time = 0f; !Cutscene.current.Alive()
            && Vector3.Distance(figure.Transform.Position, user!.Transform.Position) > 0.01f; time += Time.Step)
        {
            if (time >= patience)
            {
                Log.Warning($"Gave up waiting for {user} to step back from its work.");
                break;
            }
            figure.Transform.Position = Maths.MoveToward(figure.Transform.Position, user.Transform.Position, Time.Step);
            yield return null;
        }
        figure.Transform.Position = user!.Transform.Position;
        if (figure.AnimatorComponent.OrNone() is { } animator)
            animator.Speed = 1;
    }
}
