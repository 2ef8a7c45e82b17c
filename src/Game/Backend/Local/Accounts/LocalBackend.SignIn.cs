public sealed partial class LocalBackend
{
    public void LoginWithAndroidDeviceID(string deviceId, Action<LoginResult>? onSuccess,
        Action<BackendError>? onFailed) => Answer(() => SignIn("device", deviceId), onSuccess, onFailed);

    public void LoginWithCustomID(string customId, Action<LoginResult>? onSuccess, Action<BackendError>? onFailed) =>
        Answer(() => SignIn("custom", customId), onSuccess, onFailed);

    public void LoginWithGameCenter(string playerId, Action<LoginResult>? onSuccess, Action<BackendError>? onFailed) =>
        Answer(() => SignIn("gamecenter", playerId), onSuccess, onFailed);

    public void LoginWithGoogleAccount(string serverAuthCode, Action<LoginResult>? onSuccess,
        Action<BackendError>? onFailed) =>
        Answer(LoginResult () => throw new Refusal("Google accounts can't sign in without a network."),
            onSuccess, onFailed);

    public void LoginWithEmailAddress(string email, string password, Action<LoginResult>? onSuccess,
        Action<BackendError>? onFailed) => Answer(() =>
    {
        // Profiles without an address are passed over; otherwise an empty e-mail would match the
        // first of them.
        var found = Players.Everyone.FirstOrDefault(player => player.Email != "" && IsSame(player.Email, email));
        if (found == null)
            throw new Refusal("There is no account with this e-mail address.", BackendError.AccountNotFound);
        if (!found.IsPassword(password))
            throw new Refusal("The e-mail address or the password is wrong.", BackendError.InvalidEmailOrPassword);
        return Enter(Player(found.Id));
    }, onSuccess, onFailed);

    public void LinkCustomID(string customId, bool forceLink, Action? onSuccess, Action<BackendError>? onFailed) =>
        Answer(() =>
        {
            var me = Me;
            var link = SignInOf("custom", customId);
            // SignIn enters the first account that holds a link, so a link should lead to one
            // only. When A holds the id and B is signed in, B is refused and nothing changes; with
            // force, A loses the link before B gets it.
            if (Players.Everyone.FirstOrDefault(player => player != me && player.SignIns.Contains(link)) is { } other)
            {
                if (!forceLink)
                    throw new Refusal("Another account is linked to this id.");
                Player(other.Id).SignIns.Remove(link);
            }
            if (!me.SignIns.Contains(link))
                me.SignIns.Add(link);
        }, onSuccess, onFailed);

    public void AddUsernamePassword(string username, string email, string password, Action? onSuccess,
        Action<BackendError>? onFailed) => Answer(() =>
    {
        // All checks come before the first write, so a refusal leaves the account as it was. Five
        // characters are refused, six pass.
        if (!email.Contains('@'))
            throw new Refusal("This isn't an e-mail address.", BackendError.InvalidEmailAddress);
        if (password.Length < 6)
            throw new Refusal("The password needs at least 6 characters.", BackendError.InvalidPassword);
        var me = Me;
        if (Players.Everyone.Any(player =>
            player != me && (IsSame(player.Email, email) || IsSame(player.Username, username))))
            throw new Refusal("Another account has this name or e-mail address.");
        (me.Username, me.Email) = (username, email);
        me.SetPassword(password);
    }, onSuccess, onFailed);

    public void UnlinkAndroidDeviceID(string deviceId, Action? onSuccess, Action<BackendError>? onFailed) =>
        Answer(() =>
        {
            // Remove tells whether the link was there, so test and change are one step. It doesn't
            // touch signedIn: the player stays signed in.
            if (!Me.SignIns.Remove(SignInOf("device", deviceId)))
                throw new Refusal("This device isn't linked to the account.");
        }, onSuccess, onFailed);

    public void UpdateUserTitleDisplayName(string displayName, Action? onSuccess, Action<BackendError>? onFailed) =>
        Answer(() => { Me.DisplayName = displayName; }, onSuccess, onFailed);

    LoginResult SignIn(string kind, string id)
    {
        var signIn = SignInOf(kind, id);
        if (Players.Everyone.FirstOrDefault(player => player.SignIns.Contains(signIn)) is { } known)
            return Enter(Player(known.Id));
        var profile = Players.Create();
        profile.SignIns.Add(signIn);
        // Only a profile made just now gets its starting state, and it has it before Enter runs
        // TakeBack.
        DesignTable.Get<NewPlayer>("NewPlayer").Begin(profile, Now);
        var result = Enter(profile);
        result.NewlyCreated = true;
        return result;
    }

    /// <summary>Lets a device in that has lost its credentials, and answers whose account that was.</summary>
    string Regain(string deviceId)
    {
        // With a password there is another way in. An older profile may be anybody's who plays on this machine.
        var guests = Players.Everyone.Where(player => player.PasswordHash == ""
            && (player.Home == Home || player.Home == "" && UserFolder.IsOnlyOne));
        // The latest login wins: of two guests last seen on Monday and on Friday, the second is
        // chosen. MaxBy gives null when there is no guest, which becomes the refusal.
        var owner = guests.MaxBy(player => player.LastLogin)
            ?? throw new Refusal("There is no such account.", BackendError.AccountNotFound);
        // This adds the link but signs nobody in; the next device sign-in with this id finds the
        // old account instead of making a new one.
        Player(owner.Id).SignIns.Add(SignInOf("device", deviceId));
        return owner.Id;
    }

    /// <summary>
    /// Sign-ins by link and by e-mail both end here. Home is overwritten each time, so a profile
    /// belongs to the folder it was last entered from, which Regain compares.
    /// </summary>
    LoginResult Enter(Profile profile)
    {
        (signedIn, profile.Home) = (profile.Id, Home);
        profile.HalfPurchase.TakeBack(profile, Now);
        return new() { PlayFabId = profile.Id, SessionTicket = $"{Guid.NewGuid()}" };
    }

    /// <summary>
    /// Relative, so it survives a move of the shared folder as a whole. The shared folder itself
    /// gives ".", so "" in a profile never names a folder.
    /// </summary>
    static string Home => Path.GetRelativePath(UserFolder.SharedPath, UserFolder.Path);

    /// <summary>
    /// The kind is part of what gets hidden, so "device:abc" and "custom:abc" are different links.
    /// An empty id is refused, or all who send none would share one account.
    /// </summary>
    static string SignInOf(string kind, string id) => id != ""
        ? Profile.Hidden($"{kind}:{id}")
        : throw new Refusal("The id to sign in with is empty.");

    static bool IsSame(string one, string other) => string.Equals(one, other, StringComparison.OrdinalIgnoreCase);
}
