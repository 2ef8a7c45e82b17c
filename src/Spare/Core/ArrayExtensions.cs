namespace Tarnwick;

public static class ArrayExtensions
{
    /// <summary>The very same object, not an equal one.</summary>
    public static bool ContainsObject(this Array array, object? searched) =>
        array.Cast<object?>().Any(item => ReferenceEquals(item, searched));
}
