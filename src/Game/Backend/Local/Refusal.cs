/// <summary>Ends a request that the rules don't allow. All that it changed is taken back.</summary>
sealed class Refusal(string why, int code = BackendError.Refused) : Exception(why)
{
    public BackendError Error => new(code, Message);
}
