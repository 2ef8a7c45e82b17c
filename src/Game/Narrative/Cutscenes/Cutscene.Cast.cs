// Who plays a part, and what becomes of everybody else meanwhile.
public sealed partial class Cutscene
{
    readonly List<SceneObject> switchedOff = [];
    bool beenInterrupted;

    /// <summary>The actors' figures, in their order; who has none is left out.</summary>
    public List<Animator> entAnimators { get; } = [];

    public bool IsInterrupted => allowInterruption
        && (allowDialogueInterruption && dialogue.Alive() && dialogue.IsInterrupted || actors.Exists(IsDisturbed));

    static List<Entity> Everybody => LifeformManager.Instance.AllEntities.Living();

    public bool HasActor(Entity entity) => actors.Contains(entity.Object);
    public void AddActor(SceneObject actor) => actors.Add(actor);

    /// <summary>Takes the first actor out, for a scene that is played again with another.</summary>
    public void RemoveActor()
    {
        if (actors.Count > 0)
            actors.RemoveAt(0);
        if (entAnimators.Count > 0)
            entAnimators.RemoveAt(0);
    }

    /// <summary>Casts all actors, also those that it has cast before.</summary>
    public void AddActorAnimators()
    {
        FindFigures();
        CastActors();
    }

    void FindFigures()
    {
        actors.RemoveAll(actor => !actor.Alive());
        entAnimators.AddRange(actors.ConvertAll(actor => actor.Below<Animator>(inactive: true)).Living());
    }

    void CastActors()
    {
        foreach (var actor in actors)
            if (!sceneCompleted && actor.OrNone()?.Get<Entity>().OrNone() is { IsActiveAndEnabled: true } entity)
                entity.unit.OrNone()?.IsAnActor = true;
    }

    /// <summary>Ends the scene's talk; the clip plays on.</summary>
    public void Interrupt()
    {
        if (!beenInterrupted)
            dialogue.OrNone()?.Interrupt();
        beenInterrupted = true;
    }

    public static void UpdateActorLayer(Animator figure)
    {
        if (figure.LayerIndex(AnimatorController.CutsceneLayer) is var layer and >= 0)
            figure.SetWeight(layer, 1);
    }

    static bool IsDisturbed(SceneObject actor) => actor.OrNone()?.Above<Entity>(inactive: true).OrNone() is not { } entity
        || entity.unit.Alive() && (entity.unit.isInterrupted || !entity.Object.Active || !entity.IsAlive);

    void ClearStage()
    {
        foreach (var entity in Everybody)
            if (HasActor(entity) && entity.IsAlive && entity.AniController.Alive())
                entity.AniController.SetFloat("SpecialIdle", 0);
            else if (DisableNonActors && entity.Object.ActiveSelf)
            {
                switchedOff.Add(entity.Object);
                entity.Object.SetActive(false);
            }
    }

    void BringEverybodyBack()
    {
        switchedOff.Living().ForEach(unit => unit.SetActive(true));
        switchedOff.Clear();
        Everybody.ForEach(entity => ShowEntity(entity, visible: true));
    }

    void ShowEntity(Entity entity, bool visible)
    {
        var layer = Layers.Find(visible && !keepUIHidden ? "UIWorldOverlay" : "UIWorld");
        entity.Below<LifeformUIParentWorldCanvas>(inactive: true).OrNone()?.Object.Layer = layer;
        entity.animationConfig.OrNone()?.UpdateVisiblity();
        entity.vision.OrNone()?.UpdateVisionCone();
        if (entity.AniController.OrNone()?.AnimatorComponent.OrNone() is { } figure)
            UpdateActorLayer(figure);
    }

    /// <summary>Who has no scene left to play takes his turns again.</summary>
    void ActorCheck()
    {
        var toCome = CutsceneManager.Instance.AllLevelCutscenes.Living().FindAll(scene => !scene.sceneCompleted);
        foreach (var figure in entAnimators.Living())
            figure.Above<Entity>().OrNone()?.unit.OrNone()?.IsAnActor =
                toCome.Exists(scene => scene.entAnimators.Contains(figure));
    }
}
