/*
 * Carries out one-line developer commands on living scene objects by reflection. Send splits the
 * text into object, component and member. Without an equals sign it only logs what it found; with
 * one, Set asks for the member's type, has the text parsed into it and writes the result. Reading,
 * writing and the question for the type all go through Find, so they agree on which member a name
 * means.
 */
using System.Reflection;
using Tarnwick.Reflection;
using Tarnwick.Utils;

namespace Tarnwick;

/// <summary>Lets developers print an object or a component, or set a member of one: "Player.Entity.turnPriority = 3".</summary>
public sealed class Command : Component
{
    /// <summary>
    /// Non-public members stay out of reach; FlattenHierarchy adds the public static ones of base
    /// classes.
    /// </summary>
    const BindingFlags anyPublic =
        BindingFlags.Public | BindingFlags.Instance | BindingFlags.Static | BindingFlags.FlattenHierarchy;

    /// <summary>Sent when the scene starts.</summary>
    public List<string> startUpCommands = [];

    protected override void OnFirstStep()
    {
        // Runs in list order; an exception from Send ends the loop, and the commands after it
        // aren't sent.
        foreach (var command in startUpCommands)
        {
            Log.Info($"Command: {command}");
            Send(command);
        }
    }

    /// <exception cref="ArgumentException">The member can't hold the value.</exception>
    public static void Send(string command)
    {
        // Only the first equals sign divides, and dots are split only before it, so a value such
        // as 1.5 or a=b stays in one piece.
        var equals = command.IndexOf('=');
        var path = (equals < 0 ? command : command[..equals]).Split('.', StringSplitOptions.RemoveEmptyEntries);
        var name = path.FirstOrDefault("");
        if (!(Scenes.Object(name) is var found && found.Alive()))
        {
            Log.Error($"Could not find object: {name}");
            return;
        }
        var component = path.Length > 1 ? TryGetComponent(found, path[1].Replace(" ", "")) : null;
        if (equals < 0)
        {
            if (path.Length == 1)
                Log.Info($"Object: {found.Path()}");
            else if (path.Length == 2 && component.Alive())
                Log.Info($"Component: {component.GetType().Name} on {found.Path()}");
        }
        else if (path.Length == 3)
        {
            // In "Player.Entity.turnPriority = 3" the third part still ends with the blank before
            // the equals sign and would match no member if it stayed.
            Set(component, path[2].Replace(" ", ""), command[(equals + 1)..].Trim(' '));
        }
        else
        {
            Log.Error("Can't set value; it is not a field/property!");
        }
    }

    static void Set(Component? component, string member, string text)
    {
        Log.Info($"CleanData: {text}");
        var value = GetMemberType(component, member) is { } type ? StringParse.ToObject(text, " ", type) : null;
        Log.Info($"DataObj: {value}");
        SetMemberValue(component, member, value);
    }

    public static Type? GetMemberType(Component? component, string name) => Find(component, name).GetReturnType();

    public static object? GetMemberValue(Component? component, string name) => Find(component, name) switch
    {
        FieldInfo field => field.GetValue(component),
        PropertyInfo property => property.GetValue(component),
        _ => null,
    };

    public static void SetMemberValue(Component? component, string name, object? value)
    {
        // A missing component or unknown name gives null, which fits no case, and neither does a
        // property without a setter: nothing is written or logged as set.
        switch (Find(component, name))
        {
            case FieldInfo field:
                field.SetValue(component, value);
                Log.Info($"Set field \"{name}\" to {value}");
                break;
            case PropertyInfo { CanWrite: true } property:
                property.SetValue(component, value);
                Log.Info($"Setting property \"{name}\" to {value}");
                break;
        }
    }

    /// <summary>By the name of its class, whose first letter may be small.</summary>
    public static Component? TryGetComponent(SceneObject? on, string name) =>
        on.OrNone()?.Components.FirstOrDefault(component => component.GetType().Name == name).OrNone()
        ?? on.OrNone()?.Components.FirstOrDefault(component => component.GetType().Name == UppercaseFirst(name));

    public static string UppercaseFirst(string? text) => (text ?? "").CapitalizeFirstLetters();

    /// <summary>
    /// A field wins over a property of the same name, and case counts.
    /// </summary>
    static MemberInfo? Find(Component? component, string name) => component.Alive()
        ? component.GetType().GetField(name, anyPublic) ?? (MemberInfo?)component.GetType().GetProperty(name, anyPublic)
        : null;
}
