/*
 * Finds by reflection the classes of this assembly with a public static Figures property, and
 * looks them up by name in any case; an unknown name gives null, and two equal names throw.
 */
using System.Reflection;

/// <summary>Each class with a static "Figures" is a group: DrawingFigures is "Drawing".</summary>
static class Groups
{
    static readonly Dictionary<string, PropertyInfo> all = typeof(Groups).Assembly.GetTypes()
        .Select(type => type.GetProperty("Figures", BindingFlags.Static | BindingFlags.Public)).OfType<PropertyInfo>()
        .ToDictionary(figures => figures.DeclaringType!.Name.Replace("Figures", ""), StringComparer.OrdinalIgnoreCase);

    public static IEnumerable<string> Names => all.Keys.Order();

    public static IEnumerable<Figure>? Find(string name) => (IEnumerable<Figure>?)all.GetValueOrDefault(name)?.GetValue(null);
}
