/// <summary>
/// One player's profile and its file. What a request changes is accepted as a whole or taken back as a whole.
/// </summary>
sealed class ProfileFile
{
    readonly string path;
    readonly FileWriter file;
    string accepted;

    ProfileFile(string path, Profile profile, string accepted)
    {
        this.path = path;
        this.accepted = accepted;
        file = new(path);
        Profile = profile;
    }

    public Profile Profile { get; private set; }

    /// <summary>Whether no request has been accepted yet, the one that made it included.</summary>
    public bool IsNew => accepted == "";

    /// <summary>Ends when the profile is on the disk as it was last accepted.</summary>
    public Task Saving { get; private set; } = Task.CompletedTask;

    public static ProfileFile Create(string folder, Profile profile) =>
        new(Path.Combine(folder, profile.Id + ".json"), profile, accepted: "");

    /// <summary>None when neither the file nor the version before it can be read.</summary>
    public static ProfileFile? Open(string path) =>
        SafeFile.Read(path, Json.Read<Profile>) is { } profile ? new(path, profile, Json.Write(profile)) : null;

    public void Accept()
    {
        var text = Json.Write(Profile);
        if (text == accepted)
            return;
        accepted = text;
        Saving = file.Write(text);
    }

    public void TakeBack() => Profile = Json.Read<Profile>(accepted);

    /// <summary>Goes back to what the disk holds, after it refused what was accepted.</summary>
    public void Reload()
    {
        Profile = SafeFile.Read(path, Json.Read<Profile>) ?? Profile;
        accepted = Json.Write(Profile);
        Saving = Task.CompletedTask;
    }

    public void Delete()
    {
        Task.WaitAny(Saving);
        SafeFile.Delete(path);
    }
}
