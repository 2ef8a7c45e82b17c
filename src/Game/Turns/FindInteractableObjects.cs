namespace Tarnwick;

/// <summary>
/// Makes taps on the world into hovering, selecting and commands: the first tap on something points at it, the second
/// confirms. It sits on a camera.
/// </summary>
public sealed class FindInteractableObjects : Component
{
    /// <summary>The names of the layers that a tap can hit.</summary>
    public List<string> mask = [];

    /// <summary>Those on which it looks for something to tap.</summary>
    public List<string> uiMask = [];

    /// <summary>Off while a screen or a lesson wants no taps.</summary>
    public bool allowInteract = true;

    /// <summary>Something was clicked; abilities find their targets by it.</summary>
    public Action<SceneObject>? onObjectClick;

    /// <summary>Told after every click, also on nothing.</summary>
    public readonly EventList onClick = new();

    /// <summary>None where the world can't be tapped.</summary>
    public static FindInteractableObjects Instance { get; private set; } = null!;

    /// <summary>What is selected.</summary>
    public SceneObject? Selectable { get; private set; }

    /// <summary>What the pointer rests on.</summary>
    public SceneObject? Interactable { get; private set; }

    /// <summary>Where the pointer's ray meets the floor; the origin when it doesn't.</summary>
    public Vector3 MouseFloorPosition => throw new NotImplementedException();

    protected override void OnCreate() => Instance = this;

    public void Select(SceneObject? _selectable) => throw new NotImplementedException();
    public void Deselect(SceneObject? _selectable) => throw new NotImplementedException();
    public void DeselecAll() => throw new NotImplementedException();
    public void OnSelectManual(SceneObject _selectable) => throw new NotImplementedException();
    public void Command(SceneObject? _commanded, SceneObject _interactable) => throw new NotImplementedException();
    public void GACommand(SceneObject? _commanded, SceneObject _interactable) => throw new NotImplementedException();
    public void Click(SceneObject? _interactable) => throw new NotImplementedException();
    public void HoverEnter(SceneObject? _interactable) => throw new NotImplementedException();
    public void HoverExit(SceneObject? _interactable) => throw new NotImplementedException();

    /// <summary>Forgets what the pointer rests on, without telling it.</summary>
    public void ForgetHovered() => Interactable = null;
    public void ResetSelections() => throw new NotImplementedException();
    public void ResetTaps() => throw new NotImplementedException();
    public void AllowInteractions(bool allow) => allowInteract = allow;
}
