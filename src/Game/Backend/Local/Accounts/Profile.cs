using System.Security.Cryptography;
using System.Text;
using ZORV_HORDE.Data;
using ZORV_HORDE.Data.ShopDataModels;

/// <summary>All that the backend keeps of one player. One file holds it.</summary>
sealed class Profile
{
    public string Id = "";
    public string DisplayName = "";
    public string Username = "";
    public string Email = "";

    /// <summary>Salted, so that the file opens nothing.</summary>
    public string PasswordHash = "";

    /// <summary>What may sign in without a password, hashed: devices and linked ids.</summary>
    public List<string> SignIns = [];

    /// <summary>
    /// The folder, within the shared one, of the settings and credentials that the player last signed in with; empty in an older profile.
    /// </summary>
    public string Home = "";
    public DateTime Joined;
    public long LastLogin;
    public long Experience;
    public uint DataVersion;

    /// <summary>What the game itself writes and reads, by its keys.</summary>
    public Dictionary<string, UserDataRecord> Data = [];
    public Dictionary<string, int> Balances = [];
    public List<ItemInstance> Items = [];
    public Dictionary<string, int> Statistics = [];
    public List<FriendInfo> Friends = [];
    public List<GiftedMutugen> GiftsSent = [];
    public PlayerDailyBuyLimit DailyPurchases = new();
    public PlayerMonthlyBuyLimit MonthlyPurchases = new();
    public long FreePackTaken;
    public HalfPurchase HalfPurchase = new();

    /// <summary>When the scavengers last left; 0 before their first hunt.</summary>
    public long HuntStart;

    /// <summary>The day and the week that the challenges and the claimed rewards belong to.</summary>
    public long Day;
    public long Week;
    public int DailyRewards;
    public int WeeklyRewards;
    public List<Campaign> Campaign = [];

    /// <summary>A guest has no user name, and goes by the one on the screen.</summary>
    internal string KnownAs => Username != "" ? Username : DisplayName;

    /// <summary>
    /// A clock that was ahead once has left moments that are still to come. They count as now: else they would hold back until then
    /// what waits for them, and a clock set back would renew what is measured by them.
    /// </summary>
    public Profile AsOf(DateTime now)
    {
        var moment = Period.Moment(now);
        (LastLogin, FreePackTaken, HuntStart) =
            (Math.Min(LastLogin, moment), Math.Min(FreePackTaken, moment), Math.Min(HuntStart, moment));
        (Day, Week) = (Math.Min(Day, Period.Day.Start(now)), Math.Min(Week, Period.Week.Start(now)));
        DailyPurchases.buyTime = Math.Min(DailyPurchases.buyTime, Period.Day.Start(now));
        MonthlyPurchases.buyTime = Math.Min(MonthlyPurchases.buyTime, Period.Month.Start(now));
        foreach (var gift in GiftsSent.Where(gift => gift.LastSentTimestamp.ToUniversalTime() > now))
            gift.LastSentTimestamp = now;
        return this;
    }

    public T? Read<T>(string key) where T : class =>
        Data.TryGetValue(key, out var record) && record.Value != "" ? Json.Read<T>(record.Value) : null;

    public void Write(string key, string value, DateTime now, UserDataPermission? permission = null)
    {
        if (!Data.TryGetValue(key, out var record))
            Data[key] = record = new();
        record.Value = value;
        record.LastUpdated = now;
        record.Permission = permission ?? record.Permission;
    }

    /// <summary>Ids that sign in are long and random: one round is enough to hide them.</summary>
    public static string Hidden(string signIn) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(signIn)));

    public void SetPassword(string password)
    {
        var salt = RandomNumberGenerator.GetBytes(16);
        PasswordHash = Convert.ToHexString([.. salt, .. Stretched(password, salt)]);
    }

    public bool IsPassword(string password)
    {
        var hash = Convert.FromHexString(PasswordHash);
        return hash.Length > 16
            && CryptographicOperations.FixedTimeEquals(hash.AsSpan(16), Stretched(password, hash[..16]));
    }

    static byte[] Stretched(string password, byte[] salt) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, iterations: 200_000, HashAlgorithmName.SHA256, outputLength: 32);
}
