/// <summary>Leaves props on the unit's tile when the state begins, unless such a one lies there.</summary>
public sealed class Mec_SpawnBehaviour : StateBehaviour
{
    /// <summary>The props' templates, each with a GridObject.</summary>
    public List<SceneObject?> spawnObjects = [];

    protected override void OnEnter(Animator animator, string state)
    {
        if (animator.Above<Entity>().OrNone() is not { } unit || unit.CurrentTile.OrNone() is not { } tile)
        {
            Log.Info("No ent");
            return;
        }
        // Each template is judged by itself: one that fails is only logged, and the next still
        // gets its turn. The tile must have a GridObject too, since its occupants are searched.
        foreach (var template in spawnObjects)
            if (!template.Alive())
                Log.Info("No Spawn Obj");
            else if (!template.Get<GridObject>().Alive())
                Log.Info("No grid Obj");
            else if (tile.Get<GridObject>()!.Occupants.Exists(there => IsCopyOf(template, there.Object)))
                Log.Info("Already occupied");
            else
                Leave(template, unit, tile);
    }

    /// <summary>
    /// A copy is known by its name alone, upper and lower case apart: "Bone" is found in "Old Bone
    /// 2" but not in "bone". A thing that is switched off doesn't count.
    /// </summary>
    static bool IsCopyOf(SceneObject template, SceneObject thing) =>
        thing.Active && thing.Name.Contains(template.Name, StringComparison.Ordinal);

    static void Leave(SceneObject template, Entity unit, Tile tile)
    {
        var prop = InstantiateWrapper.Instantiate(template, unit.Transform.Position, unit.Transform.Rotation);
        // Beside the unit and not under it, so that the prop stays behind when the unit walks on.
        prop.SetParent(unit.Object.Parent);
        tile.tileFOW.OrNone()?.Cover(prop);
        prop.Below<ClipPlayer>().OrNone()?.Play();
    }
}

/// <summary>Gives the unit another pace while the state lasts.</summary>
public sealed class Mec_AlterMoveSpeed : StateBehaviour
{
    /// <summary>The unit's pace in metres a second, walking and running.</summary>
    public float newWalkSpeed = 1, newRunSpeed = 1;

    /// <summary>
    /// Kept from the beginning to the end of the state, so that the old pace goes back to the same
    /// movement.
    /// </summary>
    EntityMovement? altered;
    float prevWalkSpeed, prevRunSpeed;

    protected override void OnEnter(Animator animator, string state)
    {
        // Set even when no unit is found: null then keeps the end of the state from restoring
        // anything.
        if ((altered = animator.Above<Entity>().OrNone()?.movement) is null)
            return;
        (prevWalkSpeed, prevRunSpeed) = (altered.walkSpeed, altered.runSpeed);
        (altered.walkSpeed, altered.runSpeed) = (newWalkSpeed, newRunSpeed);
    }

    protected override void OnExit(Animator animator, string state)
    {
        if (altered is not null)
            (altered.walkSpeed, altered.runSpeed) = (prevWalkSpeed, prevRunSpeed);
    }
}
