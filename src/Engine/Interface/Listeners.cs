namespace Engine;

/// <summary>Hears that the pointer comes over its element, or over one below it in the tree.</summary>
public interface IHoverListener
{
    void OnPointerEnter();
    void OnPointerExit();
}

/// <summary>Hears that its element is pressed. It hears of the end too, whether the press became a click or not.</summary>
public interface IPressListener
{
    void OnPointerDown(Vector2 at);
    void OnPointerUp(Vector2 at);
}

/// <summary>Its element is held, not clicked. If it comes up under a pointer that was pressed there on nothing, that counts.</summary>
public interface IHoldListener : IPressListener;

/// <summary>Hears that its element was pressed and let go, with the pointer still over it.</summary>
public interface IClickListener
{
    void OnPointerClick();
}

/// <summary>Hears in each frame where the pointer that pressed its element goes.</summary>
public interface IDragListener
{
    void OnDrag(Vector2 at);
}

public interface IScrollListener
{
    /// <summary>Notches of the wheel, away from the player positive.</summary>
    void OnScroll(float notches);
}

public interface ISelectListener
{
    void OnSelect();
    void OnDeselect();
}

/// <summary>Hears that the player confirms while its element is selected.</summary>
public interface ISubmitListener
{
    void OnSubmit();
}

static class Listeners
{
    /// <summary>The nearest object, from here upward, with a component that listens.</summary>
    public static SceneObject? Above<T>(SceneObject? from) where T : class
    {
        for (; from.Alive(); from = from.Parent)
            if (Has<T>(from))
                return from;
        return null;
    }

    /// <summary>Every running component of the object that listens, in their order.</summary>
    public static void Tell<T>(SceneObject target, Action<T> tell) where T : class
    {
        foreach (var component in target.Components.ToArray())
            if (component is T listener && component.IsRunning)
                Guard.Call(listener, tell);
    }

    static bool Has<T>(SceneObject target)
    {
        for (var i = 0; i < target.Components.Count; i++)
            if (target.Components[i] is T && target.Components[i].IsRunning)
                return true;
        return false;
    }
}
