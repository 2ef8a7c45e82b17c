/// <summary>Switches a level between two sets of lights, with all lights that were placed as templates.</summary>
public sealed class LightManager : Component
{
    /// <summary>Holds the level's own lights of the first scheme.</summary>
    public SceneObject? scheme1Parent;

    /// <summary>Holds the level's own lights of the second scheme.</summary>
    public SceneObject? scheme2Parent;

    /// <summary>None in a level whose lights stay as they are.</summary>
    public static LightManager? Instance { get; private set; }

    public List<PrefabbedLight> prefabbedLights { get; } = [];

    protected override void OnCreate() => Instance = this;

    public void InvokeScheme1Change(float _delay) => After(_delay, TurnOnScheme1);
    public void InvokeScheme2Change(float _delay) => After(_delay, TurnOnScheme2);

    public void TurnOnScheme1()
    {
        PrefabbedLight.Switch(scheme2Parent, scheme1Parent);
        foreach (var light in prefabbedLights.Living())
            light.TurnOnScheme1();
    }

    public void TurnOnScheme2()
    {
        PrefabbedLight.Switch(scheme1Parent, scheme2Parent);
        foreach (var light in prefabbedLights.Living())
            light.TurnOnScheme2();
    }
}

/// <summary>A lamp with a light for each of the level's two schemes.</summary>
public sealed class PrefabbedLight : Component
{
    /// <summary>Holds the lamp's light of the first scheme.</summary>
    public SceneObject? scheme1Parent;

    /// <summary>Holds the lamp's light of the second scheme.</summary>
    public SceneObject? scheme2Parent;

    protected override void OnFirstStep() => LightManager.Instance.OrNone()?.prefabbedLights.Add(this);

    public void TurnOnScheme1() => Switch(scheme2Parent, scheme1Parent);
    public void TurnOnScheme2() => Switch(scheme1Parent, scheme2Parent);

    internal static void Switch(SceneObject? off, SceneObject? on)
    {
        off.OrNone()?.SetActive(false);
        on.OrNone()?.SetActive(true);
    }
}
