using System.Security.Cryptography;

/// <summary>Everyone who plays on this machine.</summary>
sealed class Players
{
    readonly string folder;
    readonly Dictionary<string, ProfileFile> all = [];

    /// <summary>Whom the present request has to do with.</summary>
    readonly HashSet<ProfileFile> concerned = [];

    public Players(string folder)
    {
        this.folder = folder;
        if (!Directory.Exists(folder))
            return;
        foreach (var id in Directory.GetFiles(folder).Select(path => Path.GetFileName(path).Split('.')[0]).Distinct())
            if (ProfileFile.Open(folder, id) is { } file)
                all[id] = file;
    }

    /// <summary>For reading only.</summary>
    public IEnumerable<Profile> Everyone => all.Values.Select(file => file.Profile);

    public Profile? Find(string id)
    {
        if (!all.TryGetValue(id, out var file))
            return null;
        concerned.Add(file);
        return file.Profile;
    }

    public Profile Create()
    {
        var profile = new Profile { Id = Convert.ToHexString(RandomNumberGenerator.GetBytes(8)) };
        concerned.Add(all[profile.Id] = ProfileFile.Create(folder, profile));
        return profile;
    }

    /// <summary>Nobody has them as a friend any longer.</summary>
    public void Delete(string id)
    {
        if (!all.Remove(id, out var file))
            return;
        file.Delete();
        concerned.Remove(file);
        foreach (var other in all.Keys.Select(Find))
        {
            other!.Friends.RemoveAll(friend => friend.FriendPlayFabId == id);
            other.GiftsSent.RemoveAll(gift => gift.PlayerPlayFabId == id);
        }
    }

    public void Accept()
    {
        foreach (var file in concerned)
            file.Accept();
        concerned.Clear();
    }

    public void TakeBack()
    {
        foreach (var file in concerned)
            if (file.IsNew)
                all.Remove(file.Profile.Id);
            else
                file.TakeBack();
        concerned.Clear();
    }
}
