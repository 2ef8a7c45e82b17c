/// <summary>A weapon on a figure: its sounds, and what leaves its muzzle.</summary>
[GameSave]
public sealed class Weapon : Component
{
    public enum WeaponType { Main, Secondary, Thrown }

    /// <summary>Tells weapons of the same kind apart.</summary>
    public string weaponName = "WeaponName";
    public WeaponType weaponType;

    /// <summary>The sound of a hit, on flesh and on armour.</summary>
    public AudioLibrary? fleshImpact;
    public AudioLibrary? armourImpact;
    public AudioLibrary? fireSound;
    public AudioLibrary? secondaryFire;
    public AudioLibrary? weaponReady;

    /// <summary>Copied at the muzzle for each shot.</summary>
    public SceneObject? projectileParticle;

    public Entity? entity { get; private set; }

    /// <summary>The last shot, as long as it flies.</summary>
    public SceneObject? temp { get; set; }

    /// <summary>Its model is shown.</summary>
    public bool isCurrentlyVisible { get; private set; }

    public void EquipWeapon() => throw new NotImplementedException();
    public void Unequip() => throw new NotImplementedException();

    /// <param name="_fireType">Above 0 for its second way of firing.</param>
    public void FireWeapon(int _fireType) => throw new NotImplementedException();
    public void ReadyWeapon() => throw new NotImplementedException();
}
