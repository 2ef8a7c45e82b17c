/// <summary>Hurts whoever stands on certain cells when its bolt strikes, through any armour.</summary>
public sealed class LightningDamage : Component, IChecked
{
    /// <summary>Seconds of the bolt's life that are left for what the shares didn't do.</summary>
    const float LastSeconds = 0.3f;

    /// <summary>Each stands for its cell; a unit on two of them is struck twice.</summary>
    public List<GridObject> areasToDamage = [];

    /// <summary>Health that one blow costs, or all shares together.</summary>
    public int damage;

    /// <summary>The shares go on until its victims are dead.</summary>
    public bool alwaysKill;

    /// <summary>The damage comes in a share each frame, for the life that the bolt's LightningValues give it.</summary>
    public bool doDamageOverTime;

    /// <summary>Seconds from the strike until the bolt hurts.</summary>
    public float damageDelay = 0.3f;

    public void Check(Mistakes mistakes)
    {
        if (alwaysKill && !doDamageOverTime)
            mistakes.Add(nameof(alwaysKill), "it works only together with doDamageOverTime");
    }

    public void DoDamage()
    {
        var victims = areasToDamage.Living().Select(cell => cell.GetRelativeGridObjectWithComponentInParent<Entity>()).Living();
        if (victims.Count > 0)
            Run(Strike(victims));
    }

    IEnumerator Strike(List<Entity> victims)
    {
        if (damageDelay > 0)
            yield return Wait.Seconds(damageDelay);
        if (doDamageOverTime)
            yield return DamageOverTime(victims, damage);
        else
            foreach (var victim in victims.Living())
                Hit(victim, damage);
    }

    /// <summary>All victims share one account of what was dealt.</summary>
    IEnumerator DamageOverTime(List<Entity> victims, int total)
    {
        var life = Get<LightningValues>().OrNone() is { } bolt ? bolt.duration - LastSeconds : 1;
        var (dealt, share) = (0, 0);
        for (var elapsed = 0f; elapsed < life;)
        {
            foreach (var victim in victims.Living())
            {
                if (alwaysKill)
                    (total, dealt) = (victim.health.max.Value, Math.Max(victim.health.max.Value - Health(victim), 0));
                if (dealt >= total)
                    continue;
                share = (int)MathF.Ceiling(Time.Step * total / life);
                // A halted battle has frames too, and no time in them.
                if (share > 0 && Health(victim) > 0)
                    Hit(victim, share);
            }
            dealt += share;
            elapsed += Time.Step;
            yield return null;
        }
        foreach (var victim in victims)
            if (alwaysKill)
                yield return Finish(victim);
            else if (dealt < total && Health(victim) > 0)
                Hit(victim, total - dealt);
    }

    IEnumerator Finish(Entity victim)
    {
        while (Health(victim) is > 0 and var before)
        {
            Hit(victim, damage);
            if (Health(victim) >= before)
                yield break;
            yield return null;
        }
    }

    static int Health(Entity unit) => unit.Alive() ? unit.health.data.Value : 0;

    void Hit(Entity victim, int amount) => victim.Damage(
        new DamageInfo(amount, DamageType.Laser, Object, victim.Object, Object, _ignoreArmour: true, _isRetaliation: false, null));
}
