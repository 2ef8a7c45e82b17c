using Tarnwick;

/// <summary>Short notes that answer the player's clicks in a mission.</summary>
public sealed class NotesTests : IDisposable
{
    readonly TestRun run = new("Level_Outpost");

    public NotesTests()
    {
        run.UntilOrdersAreTaken();
        FogOfWarManager.Instance!.Recalculate(revealAll: true);
        run.Seconds(1);
    }

    public void Dispose() => run.Dispose();

    static List<string> Told => InfoNotificationManager.Instance!.notificationAreaParent!.AllBelow<Label>().ConvertAll(note => note.Text);

    [Fact]
    public void A_refusal_stands_once_and_only_until_something_else_is_pointed_at()
    {
        var rooms = Scenes.All<Room>().FindAll(room => room.AllBelow<Tile>().Count > 0);
        Refuse(rooms[0]);
        Refuse(rooms[0]);
        InfoNotificationManager.Tell("ui/battle/your_turn");
        Assert.Single(Told, "Out of range");

        FindInteractableObjects.Instance.HoverEnter(rooms[1].Below<Tile>()!.Object);
        run.Frames(2);
        Assert.DoesNotContain("Out of range", Told);
        Assert.Contains("The swarm hunts", Told);

        void Refuse(Room room)
        {
            FindInteractableObjects.Instance.HoverEnter(room.Below<Tile>()!.Object);
            InfoNotificationManager.Explain("ui/battle/out_of_range");
            FindInteractableObjects.Instance.ResetSelections();
            run.Frames(2);
        }
    }

    [Fact]
    public void A_lessons_box_that_opens_over_a_note_moves_it_out()
    {
        InfoNotificationManager.Explain("ui/battle/no_short_way");
        run.Frames(1);
        var box = Templates.Get("lessons/battle/Screen")!.Copy();
        box.FindDescendant("Prompt")!.SetActive(true);
        run.Frames(3);
        Assert.DoesNotContain(MakesWay.Boxes, InfoNotificationManager.Place!.Value.Overlaps);
        Assert.Single(MakesWay.Boxes);
    }

    [Fact]
    public void The_notes_of_what_a_dead_boss_brings_leave_his_banner_to_be_read()
    {
        var banner = HandleScreenOverlays.Instance!.victoryTurnBanner;
        foreach (var note in new[] { "hive/stat/health", "hive/stat/points", "hive/stat/dodge" })
            InfoNotificationManager.Tell(note, 1);
        HandleScreenOverlays.Instance.OnVictoryBossTurn();
        run.Seconds(1);
        Assert.True(banner.canvasGroupAlpha > 0.9f);
        Assert.False(InfoNotificationManager.Place!.Value.Overlaps(FreePlace.Of((RectTransform)banner.Transform)));
    }

    /// <summary>Each in turn stands where the notes usually are.</summary>
    [Fact]
    public void A_note_covers_neither_a_unit_nor_what_is_pointed_at()
    {
        InfoNotificationManager.Explain("ui/battle/no_short_way");
        var usual = InfoNotificationManager.Place!.Value.Centre.AsVector2();
        foreach (var unit in LifeformManager.Instance.AllEntities.FindAll(unit => unit.IsAlive)[..3])
        {
            run.Seconds(4);
            var view = LookAtPointCam.Instance;
            var floor = Camera.Main!.RayAt(usual).AtHeight(0)!.Value;
            view.LookAtPoint += unit.Transform.Position - floor;
            run.Seconds(1);
            var tile = unit.CurrentTile!.Object;
            FindInteractableObjects.Instance.HoverEnter(tile);
            InfoNotificationManager.Explain("ui/battle/no_short_way");
            run.Frames(1);

            Assert.DoesNotContain([.. SignSpacing.Units, .. FreePlace.OnTile(tile)], InfoNotificationManager.Place!.Value.Overlaps);
        }
    }
}
