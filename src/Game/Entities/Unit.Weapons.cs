namespace Game;

// The weapons that a unit carries: one of each kind at hand, one of them in use.
public sealed partial class Unit
{
    public Weapon? equippedWeapon { get; set; }
    public List<Weapon> knownWeapons { get; } = [];
    public Dictionary<Weapon.WeaponType, Weapon> equippedWeapons { get; private set; } = [];

    /// <summary>A weapon on its figure reports. The last of each kind is at hand.</summary>
    public void AddWeapon(Weapon weapon)
    {
        knownWeapons.Add(weapon);
        if (!equippedWeapons.ContainsValue(weapon))
            EquipWeapon(weapon);
    }

    public void EquipWeapon(string _weaponName)
    {
        if (knownWeapons.Living().Find(weapon => weapon.weaponName == _weaponName).OrNone() is { } known)
            EquipWeapon(known);
    }

    /// <summary>Puts a weapon in the place of another of its kind.</summary>
    public void EquipWeapon(Weapon? _newWeapon)
    {
        if (!_newWeapon.Alive())
        {
            Log.Error($"{Name} at {Transform.Position} is trying to equip a null weapon");
            RefreshWeapons(null);
            _newWeapon = equippedWeapons.GetValueOrDefault(Weapon.WeaponType.Main);
            if (!_newWeapon.Alive())
                return;
        }
        CheckCurrentWeapons(_newWeapon);
        equippedWeapons.TryAdd(_newWeapon.weaponType, _newWeapon);
        _newWeapon.EquipWeapon();
        equippedWeapon = _newWeapon;
    }

    /// <summary>Puts away the weapon whose place the new one takes.</summary>
    void CheckCurrentWeapons(Weapon _newWeapon)
    {
        foreach (var (kind, held) in equippedWeapons)
        {
            if (!held.Alive())
            {
                Log.Error($"{Name} at {Transform.Position} has a null weapon equipped.");
                RefreshWeapons(_newWeapon);
                return;
            }
            if (kind == _newWeapon.weaponType && held.weaponName != _newWeapon.weaponName)
            {
                held.Unequip();
                equippedWeapons.Remove(kind);
                return;
            }
        }
    }

    /// <summary>Takes stock anew: the new weapon for its kind, or the first known one of each.</summary>
    void RefreshWeapons(Weapon? _newWeapon)
    {
        equippedWeapons = [];
        foreach (var known in knownWeapons.Living())
        {
            var weapon = _newWeapon.Alive() ? _newWeapon : known;
            equippedWeapons.TryAdd(weapon.weaponType, weapon);
        }
    }
}
