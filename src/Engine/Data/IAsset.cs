namespace Engine;

/// <summary>Something that a file under content/ describes and many may share: a clip, a sound, a table.</summary>
public interface IAsset<T> where T : IAsset<T>
{
    /// <summary>Where its files lie, "sounds". The check reads every file there.</summary>
    static abstract string Folder { get; }

    /// <summary>Reads one. Keys that it doesn't ask for are noted as problems.</summary>
    static abstract T Read(Node file);

    /// <summary>For the check: notes the same problems, but may leave costly work out, for play never gets it.</summary>
    static virtual T Draft(Node file) => T.Read(file);
}
