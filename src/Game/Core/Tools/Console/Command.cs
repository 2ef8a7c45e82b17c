/*
 * Turns a line of text into a look at a live scene object, or a change to one, by reflection. Send
 * finds the object and its component from the dotted path, then logs what it found or hands the
 * text after "=" to Set, which reads it as the member's type and writes it. Type, read and write
 * go through Find, so they agree on the member. Answers and mistakes go to the log, from which
 * DeveloperConsole shows them; exceptions go to the caller.
 */
using System.Reflection;
using Tarnwick.Reflection;
using Tarnwick.Utils;

namespace Tarnwick;

/// <summary>Lets developers print an object or a component, or set a member: "Grunt.Entity.dodge = 50".</summary>
public sealed class Command : Component
{
    /// <summary>
    /// No NonPublic and no IgnoreCase: private members stay out of reach and letter case counts.
    /// FlattenHierarchy adds the static members of base classes.
    /// </summary>
    const BindingFlags anyPublic =
        BindingFlags.Public | BindingFlags.Instance | BindingFlags.Static | BindingFlags.FlattenHierarchy;

    /// <summary>
    /// Set begins its remarks with these and IsRemark knows them by these, so that the console can
    /// leave them out.
    /// </summary>
    const string cleaned = "CleanData: ", converted = "DataObj: ";
    const string noMember = "Can't set value; it is not a field/property!";

    /// <summary>Sent when the scene starts.</summary>
    public List<string> startUpCommands = [];

    protected override void OnFirstStep()
    {
        foreach (var command in startUpCommands)
        {
            Log.Info($"Command: {command}");
            Send(command);
        }
    }

    /// <exception cref="ArgumentException">The member can't hold the value.</exception>
    public static void Send(string command)
    {
        var equals = command.IndexOf('=');
        // Only what precedes the first "=" is split, so a value such as 0.5 keeps its dot.
        var path = (equals < 0 ? command : command[..equals]).Split('.', StringSplitOptions.RemoveEmptyEntries);
        var name = path.FirstOrDefault("");
        if (!(Scenes.Object(name) is var found && found.Alive()))
        {
            Log.Error($"Could not find object: {name}");
            return;
        }
        // Stays null when the class isn't found; Set then finds no type and logs the error.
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
            // "Grunt.Entity.dodge = 50" arrives here as member "dodge" and text "50".
            Set(component, path[2].Replace(" ", ""), command[(equals + 1)..].Trim(' '));
        }
        else
        {
            Log.Error(noMember);
        }
    }

    /// <summary>A line of the log that tells how a value was read, and not what came of it.</summary>
    public static bool IsRemark(string line) =>
        line.StartsWith(cleaned, StringComparison.Ordinal) || line.StartsWith(converted, StringComparison.Ordinal);

    static void Set(Component? component, string member, string text)
    {
        Log.Info(cleaned + text);
        var type = GetMemberType(component, member);
        var value = type is null ? null : StringParse.ToObject(text, " ", type);
        Log.Info(converted + value);
        // A read-only property does have a type, so it needs its own check.
        if (type is null || Find(component, member) is PropertyInfo { CanWrite: false })
            Log.Error(noMember);
        // A reference to an object may be emptied; nobody expects that of a unit's health or of a list.
        else if (value is null && !type.IsAssignableTo(typeof(EngineObject)))
            Log.Error($"Can't set value; {member} can't be written as text!");
        else
            SetMemberValue(component, member, value);
    }

    public static Type? GetMemberType(Component? component, string name) => Find(component, name).GetReturnType();

    /// <summary>
    /// Null may mean a missing member as well as an empty one.
    /// </summary>
    public static object? GetMemberValue(Component? component, string name) => Find(component, name) switch
    {
        FieldInfo field => field.GetValue(component),
        PropertyInfo property => property.GetValue(component),
        _ => null,
    };

    public static void SetMemberValue(Component? component, string name, object? value)
    {
        // Without a writable member this does nothing and logs nothing; Set has reported that case
        // before.
        switch (Find(component, name))
        {
            case FieldInfo field:
                field.SetValue(component, value);
                Log.Info($"Set field \"{name}\" to {value}");
                break;
            case PropertyInfo { CanWrite: true } property:
                // What the setter throws arrives wrapped by reflection, which is why the console
                // logs the base exception.
                property.SetValue(component, value);
                Log.Info($"Setting property \"{name}\" to {value}");
                break;
        }
    }

    /// <summary>A component by the name of its class, whose first letter may be small.</summary>
    public static Component? TryGetComponent(SceneObject? on, string name) =>
        on.OrNone()?.Components.FirstOrDefault(component => component.GetType().Name == name).OrNone()
        ?? on.OrNone()?.Components.FirstOrDefault(component => component.GetType().Name == UppercaseFirst(name));

    public static string UppercaseFirst(string? text) => (text ?? "").CapitalizeFirstLetters();

    /// <summary>
    /// A field goes before a property of the same name. A destroyed component has no members here.
    /// </summary>
    static MemberInfo? Find(Component? component, string name) => component.Alive()
        ? component.GetType().GetField(name, anyPublic) ?? (MemberInfo?)component.GetType().GetProperty(name, anyPublic)
        : null;
}
