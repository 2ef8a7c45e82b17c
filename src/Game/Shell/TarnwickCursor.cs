/// <summary>The pointer that a controller moves.</summary>
public sealed class TarnwickCursor : Component
{
    public static bool isVisible { get; private set; }

    public static void DisplayControllerCursor(bool _show) => isVisible = _show;
}
