/// <summary>Ends a request that the rules don't allow. All that it changed is taken back.</summary>
sealed class Refusal(string why, int code = BackendError.Refused) : Exception(why)
{
    public BackendError Error => new(code, Message);

    /// <summary>One that a player can meet, in the player's language.</summary>
    /// <param name="term">Below "refused/".</param>
    public static Refusal Told(string term, int code = BackendError.Refused, string cause = "") =>
        new(LocaliseUtil.Format($"refused/{term}", cause), code);

    public static Refusal Unsaved(Exception cause) => Told("unsaved", BackendError.Unsaved, cause.Message);
}
