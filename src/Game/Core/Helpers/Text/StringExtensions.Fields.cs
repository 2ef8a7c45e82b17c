/*
 * Fills placeholders in a text with values looked up by name from a live scene object. ParseFields
 * cuts the text at its signs and hands each path to Follow, which walks it step by step: a
 * member's value first, else a component whose class GetTypeFromString finds. A step that can't be
 * resolved yields null, and the placeholder's own words then stay in the text.
 */
using System.Text.RegularExpressions;
using Tarnwick.Reflection;

namespace Tarnwick;

public static partial class StringExtensions
{
    /// <summary>
    /// Keyed by the name as asked, without its namespace; a kept class answers before any namespace
    /// is tried.
    /// </summary>
    static readonly Dictionary<string, Type> parsedTypes = [];

    /// <summary>
    /// Fills placeholders such as "%DamageEffect.damage%" or "%DamageEffect[1].damage%" from an object: each step is a
    /// member or a component's class. "%PERCENT%" is the sign itself; what can't be filled stays, without its signs.
    /// </summary>
    /// <param name="namespaces">Where to look for the classes.</param>
    public static string ParseFields(this string text, SceneObject? target, params IReadOnlyList<string> namespaces)
    {
        if (!target.Alive())
            return "";
        // Odd places hold what followed an opening sign: "a %X.y% b" gives "a ", "X.y" and " b",
        // so only index 1 is looked up.
        var pieces = text.Split('%');
        for (var i = 1; i < pieces.Length; i += 2)
            pieces[i] = pieces[i].Equals("PERCENT", StringComparison.OrdinalIgnoreCase)
                ? "%"
                : Follow(pieces[i], target, namespaces)?.ToString() ?? pieces[i];
        return string.Concat(pieces);
    }

    /// <summary>The class of that full name, or of that name in one of the namespaces.</summary>
    public static Type? GetTypeFromString(string name, params IReadOnlyList<string> namespaces)
    {
        if ((parsedTypes.GetValueOrDefault(name) ?? FindType(name)) is { } known)
            return known;
        foreach (var space in namespaces)
            if (FindType($"{space}.{name}") is { } type)
                return parsedTypes[name] = type;
        return null;
    }

    static Type? FindType(string fullName) => fullName == "" ? null
        : Classes.Modules.Select(module => module.GetType(fullName)).FirstOrDefault(type => type is not null);

    static object? Follow(string path, object? from, IReadOnlyList<string> namespaces)
    {
        // Null carries through the remaining steps, so a failure is logged once and ends the path.
        foreach (var step in path.Split('.'))
            from = from is null || step == "" ? null
                : Indexed().Match(step) is { Success: true, Groups: var parts }
                    ? OneOfSeveral(from, step, parts[1].Value, parts[2].Value, namespaces)
                : from.GetMemberValue(step).OrNone() ?? ComponentOf(from, step, namespaces);
        return from;
    }

    static object? OneOfSeveral(object from, string step, string name, string number, IReadOnlyList<string> namespaces)
    {
        if (!int.TryParse(number, out var index))
            return Fail($"Failed to parse {step} from {from}, attempted to parse int from {number}, "
                + "only 1D arrays are supported");
        // A member of that name wins over components. Counting starts at 0, so "DamageEffect[1]"
        // is the second such component; a negative or too great index finds none.
        if (from.GetMemberValue(name) is not { } value)
            return Components(from, GetTypeFromString(name, namespaces)).ElementAtOrDefault(index).OrNone()
                ?? Fail($"Failed to parse {name} from {from}");
        if (value is not IEnumerable sequence)
            return Fail($"Failed to convert {name} from {from} into IEnumerable");
        var all = sequence.Cast<object?>().ToList();
        return index < 0 || index >= all.Count
            ? Fail($"Collection out of bounds when accessing {step} from {from}")
            : all[index].OrNone() ?? Fail($"Null reference returned when accessing {step} from {from}");
    }

    static object? ComponentOf(object from, string name, IReadOnlyList<string> namespaces) =>
        GetTypeFromString(name, namespaces) is not { } type ? Fail($"Failed to get field or type {name} from {from}")
        : !type.IsAssignableTo(typeof(Component)) ? Fail($"Type {name} unsupported")
        : from is not EngineObject ? Fail($"Could not fetch the component {name} from {from}")
        : Components(from, type).FirstOrDefault().OrNone() ?? Fail($"Failed to component {name} from {from}");

    /// <summary>
    /// A component stands for the object it sits on. Instances of subclasses match too, while an
    /// unknown type matches nothing.
    /// </summary>
    static IEnumerable<Component> Components(object from, Type? type) =>
        (from is Component component ? component.Object : from as SceneObject).OrNone()?.Components
            .Where(one => type?.IsInstanceOfType(one) == true) ?? [];

    static object? Fail(string why)
    {
        Engine.Log.Error(why);
        return null;
    }

    /// <summary>
    /// The name ends at the first bracket, so "grid[0][1]" gives the number "0][1", which
    /// OneOfSeveral rejects as no integer.
    /// </summary>
    [GeneratedRegex(@"^([^\[]*)\[(.*)\]$")]
    private static partial Regex Indexed();
}
