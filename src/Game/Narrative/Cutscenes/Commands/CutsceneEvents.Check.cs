// A command that is misspelt or names nothing would only be missed in play.
public sealed partial class CutsceneEvents : IChecked
{
    public void Check(Mistakes mistakes)
    {
        if (Above<Cutscene>(inactive: true).OrNone() is not { } scene)
        {
            mistakes.Add("it needs a Cutscene on its object or above it.");
            return;
        }
        var commands = Object.Components.SelectMany(part => part.GetType().GetMethods()).Select(call => call.Name).ToHashSet();
        foreach (var clip in Get<ClipPlayer>().OrNone()?.Clips ?? [])
            foreach (var command in clip.Events)
                if (!commands.Contains(command.Name))
                    mistakes.Unknown($"command at {command.Time} s of {clip.Name}", command.Name, commands);
                else if (NameIn(command) is { } name && NamesFor(command, scene) is var names && !names.Contains(name))
                    mistakes.Unknown($"extra object at {command.Time} s of {clip.Name}", name, names);
    }

    /// <summary>The object that a command asks for, if any.</summary>
    static string? NameIn(ClipEvent command) => command.Name switch
    {
        nameof(EnableGameObject) or nameof(DisableGameObject) or nameof(EnableRenderers) or nameof(DisableRenderers)
            or nameof(SetFocusPoint) => command.Text,
        nameof(MoveUnit) or nameof(TeleportUnit) or nameof(RotateUnitToFaceObject) => Word(command.Text),
        nameof(Broadcast) => command.Text.Split(' ', 2, StringSplitOptions.RemoveEmptyEntries).GetSafe(1),
        _ => null,
    };

    static List<string> NamesFor(ClipEvent command, Cutscene scene) =>
    [
        .. scene.extraObjects.Living().Select(extra => extra.Name),
        .. command.Name == nameof(SetFocusPoint) ? scene.AllBelow<FocusPoint>(inactive: true).Select(point => point.Name) : [],
    ];
}
