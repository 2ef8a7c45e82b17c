using ZORV_HORDE.Networking;

/// <summary>Asks at the first start how to sign in, and does it that way ever after.</summary>
public sealed class PlayerLoginView : Component
{
    static readonly Preference<string> choice = new("Login", "");
    static readonly Vector3 _originalScale = new(1.5f, 1.5f, 1), _desiredScale = new(2, 2, 1);

    /// <summary>Holds the buttons.</summary>
    public SceneObject buttonsParent = null!;

    /// <summary>Seen while a remembered sign-in runs.</summary>
    public SceneObject? loadPanel;

    /// <summary>Shows how the loading goes: nothing loads while the player is asked.</summary>
    public SceneObject? progress;

    /// <summary>Signs in with this device.</summary>
    public Button? guestLoginBtn;

    /// <summary>Signs in with the platform's account; left out where there is none.</summary>
    public Button? googleLoginBtn;

    public readonly EventList OnSuccess = new();

    /// <summary>The player has yet to choose.</summary>
    public bool IsAsking { get; private set; }

    public void GoogleLogin()
    {
        Remember(Authtypes.Google);
        PlayerState.Instance.LoginGooglePlay(Succeed);
    }

    public void LoginGuest()
    {
        Remember(Authtypes.Silent);
        PlayerState.Instance.PlayerLogin(Succeed);
    }

    protected override void OnCreate()
    {
        guestLoginBtn.OrNone()?.OnClick.Add(() => Choose(LoginGuest, guestLoginBtn, googleLoginBtn));
        googleLoginBtn.OrNone()?.OnClick.Add(() => Choose(GoogleLogin, googleLoginBtn, guestLoginBtn));
    }

    protected override void OnEnable() => PlayerState.Instance.OnPSInit.Add(OnPSInit);
    protected override void OnDisable() => PlayerState.Instance.OrNone()?.OnPSInit.Remove(OnPSInit);

    void OnPSInit()
    {
        var kind = Enum.GetValues<Authtypes>().FirstOrDefault(kind => $"{kind}" == choice.Value);
        IsAsking = kind == Authtypes.None;
        buttonsParent.SetActive(IsAsking);
        progress.OrNone()?.SetActive(!IsAsking);
        loadPanel.OrNone()?.SetActive(!IsAsking);
        if (kind == Authtypes.Google)
            GoogleLogin();
        else if (kind == Authtypes.Silent)
            LoginGuest();
    }

    void Choose(Action signIn, Button? pressed, Button? other)
    {
        if (!IsAsking || !pressed.Alive())
            return;
        IsAsking = false;
        progress.OrNone()?.SetActive(true);
        signIn();
        other.OrNone()?.Object.SetActive(false);
        pressed.Transform.LocalScale = _originalScale;
        pressed.Transform.ScaleTo(_desiredScale, 1);
    }

    static void Remember(Authtypes kind)
    {
        if (choice.Value == "")
            choice.Value = $"{kind}";
    }

    void Succeed()
    {
        OnSuccess.Raise();
        this.OrNone()?.Object.SetActive(false);
    }
}

/// <summary>Signs in with this device, in a scene that was opened without the launch before it.</summary>
public sealed class SilentSignIn : Component
{
    protected override void OnCreate()
    {
        PlayerState.Instance.OnPSInit.Add(PlayerState.Instance.LoginIfNeeded);
        PlayerState.Instance.Initialize();
    }

    protected override void OnDestroy() => PlayerState.Instance.OrNone()?.OnPSInit.Remove(PlayerState.Instance.LoginIfNeeded);
}
