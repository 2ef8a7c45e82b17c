namespace Engine;

/// <summary>The usual tweens. Each starts from the value that it finds when it begins.</summary>
public static class Tweening
{
    public static Tween MoveTo(this Transform moved, Vector3 position, float seconds) =>
        To(moved, () => moved.Position, position, seconds, Vector3.Lerp, now => moved.Position = now);

    public static Tween MoveLocallyTo(this Transform moved, Vector3 position, float seconds) =>
        To(moved, () => moved.LocalPosition, position, seconds, Vector3.Lerp, now => moved.LocalPosition = now);

    /// <summary>Moves an element to a place that is measured from its anchors.</summary>
    public static Tween SlideTo(this RectTransform moved, Vector2 place, float seconds) =>
        To(moved, () => moved.Place, place, seconds, Vector2.Lerp, now => moved.Place = now);

    public static Tween ScaleTo(this Transform scaled, Vector3 scale, float seconds) =>
        To(scaled, () => scaled.LocalScale, scale, seconds, Vector3.Lerp, now => scaled.LocalScale = now);

    /// <summary>Turns an object to local angles in degrees, the shortest way.</summary>
    public static Tween TurnTo(this Transform turned, Vector3 angles, float seconds) =>
        To(turned, () => turned.LocalRotation, Maths.FromAngles(angles), seconds, Quaternion.Slerp,
            now => turned.LocalRotation = now);

    public static Tween FadeTo(this CanvasGroup group, float alpha, float seconds) =>
        To(group, () => group.Alpha, alpha, seconds, float.Lerp, now => group.Alpha = now);

    public static Tween FadeTo(this Picture picture, float alpha, float seconds) =>
        To(picture, () => picture.Tint.A, alpha, seconds, float.Lerp, now => picture.Tint.A = now);

    static Tween To<T>(Component target, Func<T> get, T end, float seconds, Func<T, T, float, T> mix, Action<T> set) =>
        new(target, seconds, () =>
        {
            var start = get();
            return share => set(mix(start, end, share));
        });
}
