namespace Game.Abilities.Effects;

/// <summary>What a spawn effect has put at one target, and where that belongs.</summary>
public sealed class SpawnEffectInstance : UndoneInstance<SpawnEffect>
{
    [GameSave] public List<SceneObject> objectsSpawned = [];
    [GameSave] public SceneObject? prefab;
    [GameSave] public int biomassCost;
    [GameSave] bool transferBoosters;
    [GameSave] RotationMode rotMode;
    [GameSave] SceneObject? userAttach;
    [GameSave] SceneObject? targetAttach;
    [GameSave] bool parentToTargetAttach;
    [GameSave] bool clearInstancesOnCancel;
    [GameSave] AttachPointPosition userAPP;
    [GameSave] AttachPointPosition targetAPP;

    /// <summary>The last copy, if that is a unit.</summary>
    [GameSave] public Entity? entity;

    // An ability that is given in play has an after-load pass too, and mustn't throw its missile twice.
    bool isFromSave = true;

    /// <summary>Nothing that it made is in play any more.</summary>
    public bool SpawnsExpired => !objectsSpawned.Exists(static made =>
        made.Alive() && made.Active && made.Get<Entity>().OrNone() is not { IsAlive: false });

    /// <summary>A tracer starts at the user; everything else appears at the target.</summary>
    SceneObject? Anchor => prefab.OrNone()?.Get<ITracerEffect>() is null ? targetAttach : userAttach;

    Quaternion SpawnLocalRotation => rotMode switch
    {
        RotationMode.MatchUser when User.Alive() => User.Transform.LocalRotation,
        RotationMode.MatchEffectTarget when targetGO.Alive() => targetGO.Transform.LocalRotation,
        RotationMode.RandomY => Maths.FromAngles(new(0, Chance.Between(0f, 360), 0)),
        RotationMode.Unmodified when prefab.Alive() => prefab.Transform.LocalRotation,
        _ => Quaternion.Identity,
    };

    public override void Init(AbilityEffect source, Target target)
    {
        base.Init(source, target);
        if (duration == 0)
            duration = turnsRemaining = 1;
        var effect = abilityEffect!;
        (prefab, rotMode, biomassCost) = (effect.spawnTemplate, effect.rotationMode, sourceAbility!.BiomassCost);
        (userAPP, targetAPP, parentToTargetAttach) = (effect.userAttach, effect.targetAttach, effect.parentToOrigin);
        (clearInstancesOnCancel, transferBoosters) = (effect.clearInstancesOnCancel, effect.transferBoosters);
        isFromSave = false;
        FindAttachPoints();
    }

    public override void OnPostLoad()
    {
        if (!isFromSave)
            return;
        FindAttachPoints();
        objectsSpawned.Living().ForEach(SetSpawnGOTransform);
    }

    void FindAttachPoints()
    {
        userAttach = userAttach.OrNone() ?? PointOn(User.OrNone()?.Object, userAPP);
        targetAttach = targetAttach.OrNone() ?? PointOn(targetGO, targetAPP);

        static SceneObject? PointOn(SceneObject? whole, AttachPointPosition point) =>
            whole.OrNone()?.Get<EntityAnimationConfig>().OrNone()?.GetAttachPoint(point).OrNone() ?? whole;
    }

    public override void ApplyEffect(SceneObject target)
    {
        if (!prefab.Alive())
            return;
        var copy = InstantiateWrapper.Instantiate(prefab, Anchor!.Transform.Position, SpawnLocalRotation);
        SetSpawnGOTransform(copy);
        objectsSpawned.Add(copy);
        entity = copy.Get<Entity>();
        if (entity.Alive())
            Heirlooms.Hatch(entity, User!, biomassCost, transferBoosters);
    }

    void SetSpawnGOTransform(SceneObject made)
    {
        var hangsOn = parentToTargetAttach ? Anchor.OrNone() : null;
        made.SetParent(Grid.Instance.Object);
        if (hangsOn.Alive())
            (made.Transform.Position, made.Transform.LocalRotation) = (hangsOn.Transform.Position, SpawnLocalRotation);
        // An adopted unit is of another kind.
        if (prefab.Alive() && made != targetGO)
            made.Name = prefab.Name;
        if (userAttach.Alive() && targetAttach.Alive())
            foreach (var tracer in made.GetAll<ITracerEffect>())
                tracer.SetEffectPositions(userAttach.Transform, targetAttach.Transform);
        if (!hangsOn.Alive() || made == targetGO)
            return;
        made.SetParent(hangsOn);
        User.OrNone()?.events.onEffectAdded.Raise();
    }

    public override void OnTurnStart(TurnManager.TurnType turn)
    {
        base.OnTurnStart(turn);
        if (!targetGO.Alive() || turn == tickTurn && !IsActive)
            Remove();
    }

    /// <summary>Ends it together with what it made, whatever a mere cancel would leave.</summary>
    public void Remove()
    {
        ClearObjects();
        Cancel();
    }

    protected override void Undo()
    {
        if (clearInstancesOnCancel)
            ClearObjects();
    }

    void ClearObjects()
    {
        foreach (var made in objectsSpawned.Living())
            if (made.Get<Entity>().OrNone() is { } unit)
                unit.Exile();
            else
                made.Destroy();
    }
}
