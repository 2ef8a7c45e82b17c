namespace Game;

// The weapons that a unit carries: one of each kind at hand, one of them in use.
public sealed partial class Unit
{
    public Weapon? equippedWeapon { get; private set; }
    public List<Weapon> knownWeapons { get; } = [];
    public Dictionary<Weapon.WeaponType, Weapon> equippedWeapons { get; private set; } = [];

    public void EquipWeapon(string _weaponName) => throw new NotImplementedException();

    /// <summary>Takes the place of another weapon of its kind.</summary>
    public void EquipWeapon(Weapon? _newWeapon) => throw new NotImplementedException();
}
