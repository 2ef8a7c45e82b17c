/// <summary>A visual that goes from an ability's user to its target.</summary>
public interface ITracerEffect
{
    void SetEffectPositions(Transform _start, Transform _target);

    string PlainEnglish(SceneObject? _template, string _area)
    {
        var name = _template.OrNone()?.Name ?? "";
        return $"{name.An_Or_A()}{name} will be connected between the user and {_area}.";
    }
}
