using Game;
using Game.Abilities;
using Game.Abilities.Effects;

/// <summary>Which parts of a figure are shown.</summary>
public sealed class ModelOptionTests : IDisposable
{
    const string Crown = "AccessoryQueensCrown", Collar = "AccessorySpikedCollar";

    readonly TestRun run = new();
    readonly Entity grunt = UnitFigureTests.Make("units/Grunt");

    public void Dispose() => run.Dispose();

    EntityAnimationConfig Looks => grunt.animationConfig!;
    string Shown => string.Join(' ', grunt.AllBelow<ModelOption>().Select(option => option.optionName).Order());

    ModelOption Option(string name) => grunt.AllBelow<ModelOption>(inactive: true).Single(part => part.optionName == name);

    [Theory]
    [InlineData("Grunt", "GruntEmber", "GruntEmber")]
    [InlineData("Knecht", "GruntEmber", "GruntEmber")]
    [InlineData("Striker", "StrikerFrost", "Grunt")]
    [InlineData("Grunt", "Plaid", "")]
    public void A_skin_is_for_the_units_of_its_name_in_any_language(string unit, string skin, string shown)
    {
        typeof(UIInfo).GetProperty(nameof(UIInfo.translatedName))!.SetValue(grunt.uiInfo, "Knecht");

        GlobalEventsManager.Instance.onSkinApply.Raise(unit, skin);

        Assert.Equal((shown, shown), (Shown, Looks.Skin));
        Assert.Equal(shown == "" ? null : Content.Get<Sprite>($"pictures/portraits/{shown}"), Looks.ProfilePicture);
    }

    [Theory]
    [InlineData("kind", true)]
    [InlineData("added", true)]
    [InlineData("kind off", false)]
    [InlineData("off on", true)]
    [InlineData("on on off", false)]
    [InlineData("kind removed on", false)]
    public void An_accessory_is_worn_when_somebody_gives_it_and_nobody_takes_it(string story, bool isWorn)
    {
        var crown = Looks.PrefabModelOptions.Single(option => option.optionName == Crown);
        foreach (var step in story.Split(' '))
            if (step is "on" or "off")
                Looks.ToggleAccessory(Crown, step == "on");
            else
                (step == "kind" ? Looks.prefabAccessories
                    : step == "added" ? Looks.instanceAddAccessories : Looks.instanceRemoveAccessories).Add(crown);
        Looks.UpdateVisiblity();

        Assert.Equal(isWorn ? $"{Crown} Grunt" : "Grunt", Shown);
    }

    [Fact]
    public void A_new_accessory_takes_the_place_of_the_old_and_of_all_that_it_gave()
    {
        Ability[] all = [Make("Reign"), Make("Decree"), Make("Thorns")];
        all[0].Object.Add<AddAbilitiesEffect>().abilitiesToAdd = [all[1]];
        grunt.entityAccessory!.EquipAccessory(Crown, all[0]);
        grunt.abilities!.AddAbility(all[1]);

        grunt.entityAccessory.EquipAccessory("", null);
        Assert.Equal($"{Crown} Grunt", Shown);
        grunt.entityAccessory.EquipAccessory(Collar, all[2]);

        Assert.Equal($"{Collar} Grunt", Shown);
        Assert.Equal([false, false, true], all.Select(grunt.abilities.HasAbility));

        static Ability Make(string name) => new SceneObject(name, new Transform()).Add<Ability>();
    }

    [Theory]
    [InlineData("invisible", "", true)]
    [InlineData("hidden", "", true)]
    [InlineData("cutscene", "", true)]
    [InlineData("cutscene actor", "Grunt", false)]
    [InlineData("cutscene dead", "Grunt", true)]
    public void A_figure_goes_from_view_but_a_body_stays(string state, string shown, bool isTold)
    {
        var told = false;
        grunt.events.onRendererInvisible.Add(() => told = true);
        Looks.IsInvisible = state == "invisible";
        if (state == "hidden")
            grunt.hidingSpot = new SceneObject("Locker", new Transform()).Add<HidingSpot>();
        if (state.StartsWith("cutscene"))
            (Cutscene.current = new SceneObject("Cutscene").Add<Cutscene>()).isPlaying = true;
        if (state.EndsWith("actor"))
            Cutscene.current!.actors.Add(grunt.Object);
        if (state.EndsWith("dead"))
            grunt.health.data.Value = 0;

        GlobalEventsManager.Instance.onTileVisibilityChange.Raise();

        Assert.Equal((shown, isTold), (Shown, told));
    }

    [Fact]
    public void Clips_switch_the_effects_of_what_is_worn_and_death_puts_them_out()
    {
        SceneObject[] lamps = [AddLamp(Crown, "Glow"), AddLamp(Crown, "Flash"), AddLamp(Collar, "Glow")];
        var figure = grunt.AniController!.Object;
        figure.Send("Mec_ActivateAccessory", Crown);

        figure.Send("Mec_ToggleAccessoryEffectOn", "Glow");
        Assert.Equal([true, false, false], lamps.Select(lamp => lamp.ActiveSelf));
        figure.Send("Mec_ToggleAccessoryEffectOn", "Flash");
        figure.Send("Mec_ToggleAccessoryEffectOff", "Glow");
        Assert.Equal([false, true, false], lamps.Select(lamp => lamp.ActiveSelf));

        grunt.health.data.Value = 0;
        Assert.DoesNotContain(lamps, lamp => lamp.ActiveSelf);

        SceneObject AddLamp(string accessory, string name)
        {
            var effect = Option(accessory).Object.Add<AccessoryEffect>();
            (effect.effectName, effect.effectObjects) = (name, [new("Lamp", effect.Object)]);
            effect.effectObjects[0].SetActive(false);
            return effect.effectObjects[0];
        }
    }

    [Fact]
    public void What_a_clip_lays_down_stays_behind_without_an_outline()
    {
        Looks.EnableAccessory(Crown);
        var crown = Option(Crown);
        var place = crown.Transform.Position;

        grunt.AniController!.Object.Send("Mec_DeparentAccessory", Crown);
        grunt.Transform.Position += Vector3.UnitX;

        Assert.Equal(0, Vector3.Distance(place, crown.Transform.Position), 0.001f);
        Assert.Equal("IgnoreHighlight", crown.Below<Renderer>()!.Object.Tag);
    }

    [Fact]
    public void Switching_a_figure_off_and_on_brings_back_its_own_skin_and_no_other()
    {
        var before = grunt.AllBelow<SkinnedRenderer>();

        grunt.unit!.AlterRenderersState(false);
        Assert.Empty(grunt.AllBelow<Renderer>());
        grunt.unit.AlterRenderersState(true);

        Assert.Equal(Assert.Single(before), Assert.Single(grunt.AllBelow<SkinnedRenderer>()));
    }

    [Fact]
    public void An_effect_on_a_unit_is_seen_when_the_unit_is()
    {
        var glow = new SceneObject("Glow", grunt.Object);
        glow.Add<RuntimeEntityEffect>();
        run.Frames(1);
        foreach (var (isInvisible, layer) in new[] { (true, "Fogged"), (false, "Default") })
        {
            Looks.IsInvisible = isInvisible;
            Looks.UpdateVisiblity();
            Assert.Equal(Layers.Find(layer), glow.Layer);
        }
    }

    [Theory]
    [InlineData(ModelOption.ModelOptionType.Accessory, 1)]
    [InlineData(ModelOption.ModelOptionType.Skin, 0)]
    public void An_accessory_places_its_model_in_its_own_size(ModelOption.ModelOptionType kind, int placed)
    {
        var option = new SceneObject("Hand").Add<ModelOption>();
        (option.Transform.Position, option.Transform.LocalScale) = (Vector3.One, new(2));
        (option.modelOptionType, option.accessory) = (kind, new("Torch", new Transform()));
        run.Frames(2);

        Assert.Equal(Enumerable.Repeat((Vector3.Zero, new Vector3(0.5f)), placed),
            option.Object.Children.Select(model => (model.Transform.LocalPosition, model.Transform.LocalScale)));
        Assert.Matches("^MO_[0-9a-f-]{36}$", option.hash);
    }
}
