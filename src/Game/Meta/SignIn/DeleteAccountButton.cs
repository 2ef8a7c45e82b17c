using Tarnwick.Saving;

/// <summary>Makes the button beside it delete the player's account. The next start is a first one.</summary>
public sealed class DeleteAccountButton : Component
{
    protected override void OnCreate() => Get<Button>().OrNone()?.OnClick.Add(Delete);

    static void Delete()
    {
        var overlay = Overlay.Show();
        Backend.Client.ExecuteCloudScript("DeletePlayer", null, _ =>
        {
            overlay.Close();
            SaveManager.DeleteSlot(SaveManager.HordeSlotOf(PlayerState.Instance.USER_ID));
            Preferences.DeleteAll();
            Loop.Quit();
        }, error =>
        {
            Log.Warning(error.GenerateErrorReport());
            overlay.Close();
        });
    }
}
