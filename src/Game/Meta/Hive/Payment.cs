/// <summary>In the hive and the hunting grounds a thing is stored first and paid for then: a failure never costs the player.</summary>
static class Payment
{
    /// <param name="done">Runs whatever comes of it, with the new balance if that could be fetched.</param>
    /// <param name="lossNote">Logged when it stays unpaid.</param>
    public static void Charge(CurrencyType currency, int price, Action done, string lossNote) =>
        NetworkManager.Instance.NetworkService.SubtractVirtualCurrency($"{currency}", price,
            () => PlayerState.Instance.UserWallet.UpdateVirtualCurrency(done, done),
            error =>
            {
                Log.Error(error.GenerateErrorReport());
                Log.Error(lossNote);
                done();
            });
}
