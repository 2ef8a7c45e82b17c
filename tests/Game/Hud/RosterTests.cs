using Tarnwick;
using UI.Battle;

public sealed class RosterTests : HudTest
{
    static TotalPlayerEntitiesManager Roster => TotalPlayerEntitiesManager.TP!;
    static List<PlayerEntityPrefab> Cards => Roster.AllBelow<PlayerEntityPrefab>();
    static List<Entity> Listed => Cards.ConvertAll(card => card.Entity!);

    Entity Spawn()
    {
        var spawned = Templates.Get("units/Grunt")!.Copy(grunt.Transform.Position, Quaternion.Identity, grunt.Object.Parent)
            .Get<Entity>()!;
        spawned.OnSpawn();
        run.Frames(2);
        return spawned;
    }

    [Fact]
    public void The_tab_opens_the_tray_a_card_selects_its_alien_and_the_end_of_the_turn_shuts_it()
    {
        run.Click(Shown("Roster/Tray/Tab").Get<Button>()!);
        run.Seconds(0.6f);
        var card = Cards.Find(card => card.Entity == grunt)!;
        run.Click(card);
        (grunt.ap.data.Value, grunt.health.data.Value, grunt.attackActions.data.Value) = (1, 2, 0);
        Assert.Equal((grunt.Object, true), (Taps.Selectable, card.OnSelectionOverlay.Active));
        Assert.Equal($"Grunt|2 / {grunt.health.max.Value}|1|0 / 1", Words(card.Object));

        EndTurn();
        run.Seconds(0.6f);
        Assert.True(Hand.MiddleOf(card).X < 0);
    }

    [Fact]
    public void Cards_and_count_follow_spawns_deaths_revivals_and_transformations()
    {
        var (first, bus) = (Listed, GlobalEventsManager.Instance);
        var spawned = Spawn();
        Expect([.. first, spawned]);
        spawned.health.data.Value = 0;
        Expect(first);
        spawned.health.data.Value = 1;
        Expect([.. first, spawned]);

        bus.onEntityTransformed.Raise(guard, spawned);
        Expect([.. first, spawned]);
        bus.onEntityTransformed.Raise(grunt, spawned);
        Expect([.. first.Except([grunt]), spawned]);
        Assert.Equal(spawned.Object, Taps.Selectable);

        static void Expect(List<Entity> aliens)
        {
            Assert.Equal(aliens, Listed);
            Assert.Equal(aliens.Count, Roster.aliveCount.data.Value);
        }
    }

    [Fact]
    public void A_long_roster_scrolls_to_the_selected_alien()
    {
        var last = Enumerable.Range(0, 8).Select(_ => Spawn()).ToList()[^1];
        Hud.SetPlayerEntityScrollState(true);
        Select(last);
        run.Seconds(0.6f);
        Assert.Equal(last, Interface.At(Hand.MiddleOf(Cards[^1]))!.Above<PlayerEntityPrefab>()!.Entity);

        // One that is in view stays under the pointer.
        Select(Listed[0]);
        run.Seconds(0.3f);
        run.Click(Cards[2]);
        run.Seconds(0.3f);
        Assert.Equal(Cards[2], Interface.At(Input.Pointer)!.Above<PlayerEntityPrefab>());
    }

    [Theory]
    [InlineData(1, 0.7f, 2)]
    [InlineData(-1, 0, 0)]
    [InlineData(0, -1, -1)]
    [InlineData(1, 1.5f, 1)]
    public void A_swipe_steps_around_the_roster(int from, float way, int to)
    {
        var aliens = Listed;
        Select(aliens[(from + aliens.Count) % aliens.Count]);
        Roster.ChangeEntityOnSwipe(new(way, 0));
        Assert.Equal(aliens[(to + aliens.Count) % aliens.Count], FindInteractableObjects.SelectedUnit);
    }

    [Fact]
    public void The_next_button_begins_with_the_first_alien_and_passes_over_traps()
    {
        var aliens = Listed;
        aliens[1].labels.Add("ControllerTrap");
        Taps.Select(null);
        var visited = aliens.ConvertAll(_ =>
        {
            run.Click(Shown("Next").Get<Button>()!);
            return FindInteractableObjects.SelectedUnit!;
        });
        Assert.Equal([aliens[0], .. aliens.Skip(2), aliens[0]], visited);
        run.Press(Key.Tab);
        Assert.Equal(aliens[2], FindInteractableObjects.SelectedUnit);
        run.Press(Key.Z);
        Assert.Equal(aliens[0], FindInteractableObjects.SelectedUnit);
    }

    [Fact]
    public void An_open_roster_leaves_all_goals_of_the_longest_mission_in_sight()
    {
        run.Open("Level_3_Reactor");
        Scenes.All<Objective>().ForEach(goal => goal.Reveal());
        HUD.Instance!.playerEntitySliderAnim!.SetAnimatorState(true);
        run.Seconds(8);

        var (goals, roster) = (Scenes.First<ObjectiveText>()!.Transform, HUD.Instance.playerEntitySliderAnim.Transform);
        Assert.True(Edge((RectTransform)goals, 0) > Edge((RectTransform)roster, 1));

        static float Edge(RectTransform rect, float share) => rect.ToWorld(new(rect.Corner + rect.Size * share, 0)).Y;
    }
}
