// How a figure takes a hit, and what is seen of it from its last one on. Death says when the unit leaves play.
public sealed partial class EntityAnimationConfig
{
    /// <summary>Seconds into a death that show its last pose.</summary>
    const float LongDead = 1000000;

    /// <summary>How long a body and what it has dropped lie there.</summary>
    const float LyingSeconds = 3;

    /// <summary>How long a body turns in its fall.</summary>
    const float TurningSeconds = 0.4f;

    Routine? dying;
    SceneObject? deathBlood;
    Vector3 sizeBeforeDeath;

    void OnTakeDamage()
    {
        if (!user.IsAlive || !aniController.Alive())
            return;
        aniController.SetTrigger("GetHurt");
        Bleed(bloodOnHit);
    }

    void OnAttackDodge()
    {
        if (!user.IsAlive || !aniController.Alive())
            return;
        // A figure that can do so gets out of the way; any other flinches.
        aniController.SetTrigger("Dodge");
        aniController.SetTrigger("GetHurt");
    }

    void OnRevive()
    {
        SetBoolFalse("Die");
        SetBoolFalse("CinematicDie");
        deathBlood.OrNone()?.Destroy();
        if (dying is not { IsDone: false })
            return;
        dying.Stop();
        StopRoutines();
        Transform.LocalScale = sizeBeforeDeath;
    }

    void OnDeath()
    {
        if (aniController.Alive())
        {
            aniController.CancelCutsceneAnimation();
            aniController.ResetTrigger("GetHurt");
            aniController.ResetTrigger("Alerted");
            var death = user.lastDamage.IsCinematicDamage ? "CinematicDie" : "Die";
            if (aniController.HasBool(death))
                aniController.SetBool(death, true);
            else
                aniController.SetTrigger(death);
        }
        DisableHeldAccessories();
        deathBlood = Bleed(bloodOnDeath);
        if (user.HasLabel("Human"))
            Run(TurnToRoom());
        Die();
    }

    /// <summary>A body is longer than its tile: it would lie in a wall, or in a door that shuts.</summary>
    IEnumerator TurnToRoom()
    {
        if (user.CurrentTile.OrNone()?.pathNode.OrNone() is not { } here)
            yield break;
        var falling = fallsForward ? Transform.Forward : -Transform.Forward;
        var room = here.movementConnections
            .Where(next => next != here && !Door.GetDoorBetweenTiles(here.gridObject, next.gridObject).Alive())
            .MinBy(next => Maths.Angle(next.Position - here.Position, falling));
        if (!room.Alive() || Maths.Angle(room.Position - here.Position, falling) < 22.6f)
            yield break;
        var (start, end) = (Transform.Rotation, Maths.Look((room.Position - here.Position) * (fallsForward ? 1 : -1)));
        for (var time = 0f; time < TurningSeconds; time += Time.Step)
        {
            Transform.Rotation = Quaternion.Lerp(start, end, time / TurningSeconds);
            yield return null;
        }
        Transform.Rotation = end;
    }

    /// <summary>Saved while it died, it still has to leave play, or the battle waits for it for ever.</summary>
    void GoOnDying()
    {
        ShowDead();
        if (user.IsDying)
            Die(isLoaded: true);
    }

    void ShowDead()
    {
        if (!aniController.Alive())
            return;
        if (user.lastDamage.IsCinematicDamage)
        {
            aniController.PlayInFixedTime("CinematicDeath", aniController.GetLayerIndex("Cutscene"), LongDead);
            return;
        }
        aniController.CancelCutsceneAnimation();
        aniController.SetBool("Die", true);
        aniController.PlayInFixedTime("Die", 0, LongDead);
    }

    SceneObject? Bleed(SceneObject? blood) => blood.OrNone()?.Copy(Transform.Position, Quaternion.Identity, Object);

    void Die(bool isLoaded = false)
    {
        sizeBeforeDeath = Transform.LocalScale;
        dying = LifeformManager.Instance.Run(Death.LeavePlay(user, this, isLoaded));
    }

    internal IEnumerator Vanish()
    {
        if (user.HasLabel("Boss"))
            yield return aniController.OrNone()?.WaitForAniEnd("Death", timeout: 5);
        else
            while (Transform.LocalScale.X > 0)
            {
                Transform.LocalScale = Vector3.Max(Vector3.Zero, Transform.LocalScale - new Vector3(Time.Step));
                yield return null;
            }
    }

    internal IEnumerator FlyOffAccessories()
    {
        activeAccessories.RemoveAll(option => !option.Alive() || !option.Object.Active);
        foreach (var option in activeAccessories)
        {
            Log.Info($"Option Name: {option.Name}");
            // What bends with the body can't leave it.
            if (option.AllBelow<MeshRenderer>().Find(mesh => mesh is not SkinnedRenderer).OrNone() is { } loose)
                Drop(loose);
        }
        yield return Wait.Seconds(LyingSeconds);
    }

    static void Drop(MeshRenderer mesh)
    {
        mesh.StaysInView = false;
        var thing = mesh.Object;
        thing.SetParent(Grid.Instance.OrNone()?.Object);
        thing.Layer = Layers.Find("Accessory");
        thing.Add<Body>();
        thing.Add<BoxCollider>().Size = new(0.2f, 0, 0.2f);
        thing.DestroyAfter(LyingSeconds);
    }

    public Task<Entity?> SpawnPile() => Death.LeavePile(user);

    /// <summary>No change of skin reaches a unit that has left play.</summary>
    internal void KeepSkin() => GlobalEventsManager.Instance.onSkinApply.Remove(OnSkinUpdate);
}
