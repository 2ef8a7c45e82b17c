using Game;

/// <summary>A weapon on a figure: its sounds, and what leaves its muzzle.</summary>
[GameSave]
public sealed class Weapon : Component
{
    public enum WeaponType { Main, Secondary, Thrown }

    /// <summary>Tells weapons of the same kind apart.</summary>
    public string weaponName = "WeaponName";

    /// <summary>A unit has one weapon of each kind at hand.</summary>
    public WeaponType weaponType;

    /// <summary>The sound of a hit on flesh.</summary>
    public AudioLibrary? fleshImpact;

    /// <summary>The sound of a hit on armour.</summary>
    public AudioLibrary? armourImpact;

    /// <summary>The sound of a shot.</summary>
    public AudioLibrary? fireSound;

    /// <summary>The sound of the weapon's second way of firing.</summary>
    public AudioLibrary? secondaryFire;

    /// <summary>The sound of raising the weapon.</summary>
    public AudioLibrary? weaponReady;

    /// <summary>Copied at the muzzle for each shot.</summary>
    public SceneObject? projectileParticle;

    SceneObject? muzzle;

    public Entity? entity { get; private set; }

    /// <summary>The last shot, as long as it flies.</summary>
    public SceneObject? temp { get; set; }

    /// <summary>Its model is shown.</summary>
    public bool isCurrentlyVisible { get; private set; }

    protected override void OnFirstStep()
    {
        entity = Above<Entity>();
        muzzle = Below<AttachPoint>().OrNone()?.Object;
        if (entity.OrNone() is { IsAlive: true } owner && owner.unit.Alive())
            owner.unit.AddWeapon(this);
    }

    public void EquipWeapon() => WeaponModelVisibility(true);
    public void Unequip() => WeaponModelVisibility(false);

    void WeaponModelVisibility(bool _on)
    {
        isCurrentlyVisible = _on;
        foreach (var part in Object.Children.ToArray())
            part.SetActive(_on);
    }

    /// <param name="_fireType">Above 0 for its second way of firing.</param>
    public void FireWeapon(int _fireType)
    {
        Play(_fireType > 0 ? secondaryFire : fireSound);
        if (projectileParticle.Alive())
            temp = projectileParticle.Copy(muzzle.OrNone() ?? Object);
    }

    public void ReadyWeapon() => Play(weaponReady);

    void Play(AudioLibrary? sound) => sound.OrNone()?.PlayClip(Transform.Position);
}
