using System.Collections.Frozen;

/// <summary>Why the backend refused a request or could not be reached.</summary>
public sealed class BackendError(int error, string errorMessage)
{
    /// <summary>The backend understood and won't do it; the message says why.</summary>
    public const int Refused = 1;
    public const int ConnectionError = 2;

    /// <summary>Another running game has the accounts; trying again helps only once the player has ended it.</summary>
    public const int InUse = 3;

    /// <summary>The player's files can't be written; trying again helps only once he has made room.</summary>
    public const int Unsaved = 4;
    public const int AccountNotFound = 1001;
    public const int InvalidEmailAddress = 1005;
    public const int InvalidPassword = 1008;
    public const int UnknownError = 1039;
    public const int ServiceUnavailable = 1123;
    public const int InvalidEmailOrPassword = 1142;

    public int Error = error;
    public string ErrorMessage = errorMessage;

    /// <summary>The code's name, such as "AccountNotFound"; the number when it has none.</summary>
    public string ErrorName => Names.GetValueOrDefault(Error) ?? $"{Error}";

    /// <summary>The whole error in one line, for the log.</summary>
    public string GenerateErrorReport() => $"{ErrorName} ({Error}): {ErrorMessage}";

    static readonly FrozenDictionary<int, string> Names = typeof(BackendError).GetFields()
        .Where(field => field.IsLiteral).ToFrozenDictionary(field => (int)field.GetRawConstantValue()!, field => field.Name);
}
