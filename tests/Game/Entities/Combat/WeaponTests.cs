/*
 * Checks how a guard's weapons are shown, equipped and fired. The run and the guard are made anew
 * for each test case, and Give hangs a copy of the weapon template on the guard, then lets a frame
 * pass so that the unit takes it up. The tests then equip by name or by reference, or send the
 * event of an animation clip to the figure, and read the result from the unit, the weapons and the
 * sounds heard. The order of the Give calls matters, since the latest weapon of a kind replaces
 * the one shown before.
 */
using static Weapon.WeaponType;

public sealed class WeaponTests : IDisposable
{
    readonly TestRun run = new();
    readonly Entity guard = UnitFigureTests.Make("units/Civilian");

    public void Dispose() => run.Dispose();

    Weapon Give(string name, Weapon.WeaponType kind)
    {
        // Name and kind are set before the frame runs, so the unit sees them when it takes the
        // weapon up.
        var weapon = Templates.Get("weapons/Weapon")!.Copy(guard.Object).Get<Weapon>()!;
        (weapon.weaponName, weapon.weaponType) = (name, kind);
        run.Frames(1);
        return weapon;
    }

    [Fact]
    public void Of_each_kind_the_last_is_shown_and_the_last_of_all_is_in_hand()
    {
        Weapon[] all = [Give("Rifle", Main), Give("Pistol", Secondary), Give("Shotgun", Main)];
        Assert.Equal([false, true, true], all.Select(weapon => weapon.Object.Children[0].Active));
        Assert.Same(all[2], guard.unit!.equippedWeapon);

        guard.unit.EquipWeapon("Rifle");
        // No weapon is called Sling, so this call must leave the rifle in hand.
        guard.unit.EquipWeapon("Sling");
        Assert.Equal([true, true, false], all.Select(weapon => weapon.Object.Children[0].Active));
        Assert.Same(all[0], guard.unit.equippedWeapon);
    }

    [Fact]
    public void For_a_weapon_that_is_gone_the_main_one_is_taken()
    {
        var (rifle, pistol) = (Give("Rifle", Main), Give("Pistol", Secondary));
        // The reference itself is still not null after this, but its object is gone, and
        // EquipWeapon has to treat it as missing.
        pistol.Object.DestroyNow();

        guard.unit!.EquipWeapon(pistol);

        Assert.EndsWith("is trying to equip a null weapon", Assert.Single(run.TakeErrors()));
        Assert.Equal((rifle, rifle), (guard.unit.equippedWeapon, guard.unit.equippedWeapons.Values.Single()));
    }

    [Theory]
    [InlineData("", 0, "Rifle", "Pistol")]
    [InlineData("Sling", 1, "Rifle", "Shotgun")]
    [InlineData("Secondary, Main", -1, "Rifle", "Pistol")]
    [InlineData("the secondary one", 0, "Revolver", "Pistol")]
    [InlineData("Thrown", 0, null, null)]
    public void A_clip_fires_the_kind_that_it_names(string text, int way, string? fired, string? sound)
    {
        Weapon[] all = [Give("Rifle", Main), Give("Revolver", Secondary)];
        var second = new SceneObject("Second").Add<AudioLibrary>();
        second.clips = [Content.Get<AudioClip>("sounds/weapons/Shotgun")];
        foreach (var weapon in all)
            (weapon.projectileParticle, weapon.secondaryFire) = (new("Shot", new Transform()), second);

        // Main wins where the text names both kinds, and "Sling" ends with the main weapon too.
        // Only a way of 1 plays from the second library, here the Shotgun clip; 0 and -1 give
        // Pistol.
        guard.AniController!.Object.Send("Mec_FireWeapon", new ClipEvent(0, "", text, Int: way));

        // A living temp marks the weapon that fired. SingleOrDefault throws if both did.
        Assert.Equal(fired, all.SingleOrDefault(weapon => weapon.temp.Alive()).OrNone()?.weaponName);
        Assert.Equal(sound, EntityAudioTests.Heard().SingleOrDefault());
    }
}
