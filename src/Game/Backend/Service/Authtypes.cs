namespace ZORV_HORDE.Networking;

/// <summary>How a player signs in. The number is kept in the device's preferences.</summary>
public enum Authtypes
{
    None,
    Silent,
    UsernameAndPassword,
    EmailAndPassword,
    RegisterPlayFabAccount,
    Steam,
    Facebook,
    Google,
    GameCenterIOS,
}
