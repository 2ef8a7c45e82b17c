namespace ZORV_HORDE.Data;

/// <summary>The design tables for play without a backend, as one text.</summary>
public sealed class DataManager
{
    static DataManager? instance;

    DataManager() => MetadataString = LocalTestingService.Text(LocalTestingService.METADATA) ?? "";

    /// <summary>The first to ask has the text read.</summary>
    public static DataManager Instance => instance ??= new();

    public static string MetadataString { get; private set; } = "";
}
