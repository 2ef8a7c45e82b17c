using Brisko.Widget;
using ZORV_HORDE.Data;
using static HubRun;
using static Menus;

public sealed class MailTests : IDisposable
{
    readonly HubRun hub = new();

    static List<PlayerDataMailbox> All => Player.userMailboxData.playerDataMailbox;
    static List<MailboxItemTile> Rows => Scenes.All<MailboxItemTile>();

    public void Dispose() => hub.Dispose();

    [Fact]
    public void A_mail_pays_once_however_fast_it_is_asked_and_the_next_one_can_still_be_collected()
    {
        AddGift("Second");
        hub.Choose("Mail");
        Open("Welcome to the hive");
        Assert.True(Shows("10 mutagen comes with this mail"));
        var collect = Scenes.First<MailboxOpenView>()!.collectRewardBtn;
        collect.Click();
        collect.Click();
        hub.Settle();
        Assert.True(Shows("Item Collected Successfully"));
        hub.Escape();
        Assert.True(Shows("Reward Collected") && !collect.Interactable);
        Assert.False(Shows("comes with this mail"));
        Assert.Equal(60, Mutagen);

        hub.Escape();
        Open("Second");
        Assert.True(Shows("Collect Reward") && collect.Interactable);
        hub.Restart();
        Assert.Equal(["Welcome to the hive"], All.Where(mail => mail.collected).Select(mail => mail.Title));
        Assert.Equal(["Second", "Welcome to the hive"], All.Where(mail => mail.read).Select(mail => mail.Title).Order());
    }

    [Fact]
    public void Collecting_all_marks_only_what_was_paid_and_leaves_the_rest_for_another_try()
    {
        AddGift("Second");
        hub.Choose("Mail");
        hub.Line.RefuseOnce("AddVirtualCurrency");
        hub.Choose("Ways/Collect");
        Assert.True(Shows("No connection.") && Shows("Items Collected Successfully"));
        Assert.Equal((60, 1), (Mutagen, All.Count(mail => mail.collected)));

        hub.Escape();
        hub.Escape();
        hub.Choose("Ways/Collect");
        hub.Escape();
        Assert.Equal(70, Mutagen);
        Assert.False(Scenes.First<MailboxView>()!.collectAll.Interactable);
    }

    [Fact]
    public void A_row_that_is_dragged_aside_opens_nothing_and_can_be_deleted_alone()
    {
        hub.Choose("Mail");
        var row = Rows.Single(row => row.title.Text == "Gifts");
        foreach (var (pull, place) in ((int, int)[])[(-200, -165), (200, 0), (-200, -165)])
        {
            Drag(row, pull);
            Assert.Equal(place, row.rectTransform.Place.X, tolerance: 0.1f);
            Assert.Equal(0, Rows.Single(other => other != row).rectTransform.Place.X);
        }
        Assert.Equal(WidgetName.MAILBOX, TopScreen);
        hub.Run.Click(row.deleteBtn);
        hub.Settle();
        hub.Restart();
        hub.Choose("Mail");
        Assert.Equal("Welcome to the hive", Assert.Single(Rows).title.Text);
    }

    [Fact]
    public void A_controller_deletes_an_open_mail_too_but_never_begins_on_that_button()
    {
        hub.Choose("Mail");
        Open("Gifts");
        var delete = Scenes.First<MailboxOpenView>()!.deleteMailBtn;
        hub.Run.Press(Key.PadUp);
        hub.Settle();
        Assert.NotSame(delete.Object, Interface.Selected);
        hub.Run.Press(Key.PadDown);
        Assert.Same(delete.Object, Interface.Selected);
        hub.Run.Press(Key.PadSouth);
        hub.Settle();
        Assert.Equal((WidgetName.MAILBOX, "Welcome to the hive"), (TopScreen, Assert.Single(Rows).title.Text));
    }

    [Fact]
    public void No_mail_is_older_than_the_player() =>
        Assert.InRange(TimeUtlity.CalculateTimeEndCountDown(All.Min(mail => mail.Timestamp)).TotalMinutes, 0, 1);

    [Fact]
    public void Read_mails_go_only_after_a_yes_and_only_when_no_reward_waits_in_them()
    {
        hub.Choose("Mail");
        hub.Choose("Ways/Read");
        hub.Choose("Ways/Delete");
        hub.Escape();
        Assert.Equal((WidgetName.MAILBOX, 2), (TopScreen, Rows.Count));
        hub.Choose("Ways/Delete");
        hub.Choose("Yes");
        Assert.Equal("Welcome to the hive", Assert.Single(Rows).title.Text);
        hub.Choose("Ways/Collect");
        hub.Escape();
        hub.Choose("Ways/Delete");
        hub.Choose("Yes");
        Assert.Empty(Rows);
        Assert.True(Shows("No mail") && !Shows("Collect all") && !Shows("Delete all read"));
    }

    static void AddGift(string title) => All.Add(new()
    {
        Title = title,
        NewsId = "welcome",
        Timestamp = new(2025, 2, 2),
        Body = new() { itemDescription = new() { itemId = "MutagenBoosterUncommon" } },
    });

    void Open(string title)
    {
        hub.Run.Click(Rows.Single(row => row.title.Text == title));
        hub.Settle();
    }

    void Drag(Component row, float distance)
    {
        var from = Hand.MiddleOf(row);
        hub.Run.Point(from);
        Signals.Press(Key.MouseLeft);
        for (var step = 0; step <= 4; step++)
            hub.Run.Point(from + new Vector2(distance * step / 4, step));
        Signals.Release(Key.MouseLeft);
        hub.Settle();
    }
}
