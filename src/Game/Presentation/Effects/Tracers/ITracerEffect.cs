/// <summary>A visual that goes from an ability's user to its target.</summary>
public interface ITracerEffect
{
    void SetEffectPositions(Transform start, Transform target);

    string PlainEnglish(SceneObject? template, string area)
    {
        var name = template.OrNone()?.Name ?? "";
        return $"{name.An_Or_A()}{name} will be connected between the user and {area}.";
    }
}
