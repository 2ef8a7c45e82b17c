using ZORV_HORDE.Data;

// Each reads one kind of answer from its text; what can't be read fails with the place.

public sealed class UserWalletResponse(string result)
{
    public UserWallet UserWallet = Json.Read<UserWallet>(result);
}
