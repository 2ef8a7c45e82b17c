namespace ZORV_HORDE.Data;

/// <summary>The field of an account by which another player is named.</summary>
public enum FriendIdType { PlayFabId, Username, Email, DisplayName }
