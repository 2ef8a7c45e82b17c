using Brisko.Widget;
using static HubRun;
using static Menus;

public sealed class HubGroundTests : IDisposable
{
    readonly HubRun hub = new(mutagen: 7);

    public void Dispose() => hub.Dispose();

    [Fact]
    public void An_answer_that_comes_before_its_overlay_still_closes_it_and_counts_once()
    {
        var overlay = Overlay.Show();
        overlay.Fail("Not today.");
        overlay.Fail("Nor tomorrow.");
        hub.Settle();
        Assert.Equal((1, WidgetName.FEEDBACK), (Widgets.TotalCount, TopScreen));
        Assert.True(Shows("Not today."));
    }

    [Fact]
    public void Requests_that_overlap_share_an_overlay_that_only_the_last_answer_closes()
    {
        var (first, second) = (Overlay.Show(), Overlay.Show());
        first.Close();
        hub.Escape();
        hub.Escape();
        Assert.True(Widgets.GetWidget(WidgetName.LOADING)!.IsActive);
        second.Close();
        Assert.Null(TopScreen);
    }

    [Fact]
    public void A_wallet_that_cannot_be_fetched_says_so_and_stays_as_it_is()
    {
        var told = "";
        hub.Line.RefuseOnce("GetInventory");
        Player.UserWallet.UpdateVirtualCurrency(() => told += "success", () => told += "failure");
        hub.Settle();
        Assert.Equal(("failure", 57), (told, Mutagen));
    }

    [Fact]
    public void A_countdown_follows_the_clock_of_the_backend_also_while_hidden_and_ends_at_zero()
    {
        var label = Handler.HUDView!.nameTextField!;
        label.Object.Add<Countdown>().Begin(Backend.Moment - 30 * 60_000, Countdown.Day);
        Assert.Equal("23:30:00", label.Text);
        hub.Run.Seconds(0.9f);
        Assert.Equal("23:29:59", label.Text);

        label.Object.SetActive(false);
        hub.Pass(new(23, 29, 57));
        label.Object.SetActive(true);
        Assert.Equal("00:00:02", label.Text);
        hub.Run.Seconds(5);
        Assert.Equal("00:00:00", label.Text);
    }
}
