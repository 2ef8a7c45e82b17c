/// <summary>
/// One player's profile and its file. What a request changes is accepted as a whole or taken back as a whole.
/// </summary>
sealed class ProfileFile
{
    readonly string path;

    /// <summary>The profile as the disk has it.</summary>
    string accepted;

    ProfileFile(string path, Profile profile, string accepted) =>
        (this.path, Profile, this.accepted) = (path, profile, accepted);

    public Profile Profile { get; private set; }

    /// <summary>Whether no request has been accepted yet, the one that made it included.</summary>
    public bool IsNew => accepted == "";

    public static ProfileFile Create(string folder, Profile profile) =>
        new(PathOf(folder, profile.Id), profile, accepted: "");

    /// <summary>Reads the profile of a player; none when neither the file nor the version before it can be read.</summary>
    public static ProfileFile? Open(string folder, string id)
    {
        var path = PathOf(folder, id);
        var wasThere = File.Exists(path);
        var found = SafeFile.Read(path, text => Json.Read<Profile>(text) is var profile && profile.Id == id
            ? profile
            : throw new FormatException($"It isn't the profile of {id}."));
        if (wasThere && found == null)
            ProblemNotice.Tell(LocaliseUtil.Format("menus/saving/progress_lost", folder));
        return found == null ? null : new(path, found, Json.Write(found));
    }

    public void Accept()
    {
        var text = Json.Write(Profile);
        if (text == accepted)
            return;
        try
        {
            SafeFile.Write(path, text, keepLast: true);
            accepted = text;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{path} can't be written: {exception.Message}");
            throw Refusal.Unsaved(exception);
        }
    }

    public void TakeBack() => Profile = Json.Read<Profile>(accepted);

    public void Delete() => SafeFile.Delete(path);

    static string PathOf(string folder, string id) => Path.Combine(folder, id + ".json");
}
