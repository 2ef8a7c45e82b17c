/// <summary>Shows effects one by one: a click sets the present one off at the pointer.</summary>
public sealed class ChangeFx : Component
{
    const float distance = 6;

    static int numSpawned;

    /// <summary>The folder of content in which the effects lie.</summary>
    public string folder = "Prefabs";

    /// <summary>Its animator hears "isCamChange" for effects on the ground, whose names begin with "G".</summary>
    public SceneObject? cam;

    /// <summary>Shows the present effect's name.</summary>
    public Label? effect_name;

    /// <summary>No effect comes lower than this.</summary>
    public float minY = -2.5f;

    /// <summary>Seconds until a copy goes.</summary>
    public float _TimeDel = 2;

    List<SceneObject> effect = [];

    public void nextEf() => Show(numSpawned + 1);
    public void prevEf() => Show(numSpawned - 1);

    protected override void OnFirstStep()
    {
        effect = Content.In(folder).Select(Templates.Get).Living();
        Show(numSpawned);
    }

    protected override void OnStep()
    {
        if (!Input.Pressed(Key.MouseLeft) || Camera.Main.OrNone() is not { } camera)
            return;
        var at = camera.ToWorld(new(Input.Pointer, distance));
        effect.GetSafe(numSpawned).OrNone()?.Copy(at with { Y = MathF.Max(at.Y, minY) }, Quaternion.Identity)
            .DestroyAfter(_TimeDel);
    }

    void Show(int index)
    {
        if (effect.GetSafe(index, loop: true).OrNone() is not { } shown)
            return;
        numSpawned = effect.IndexOf(shown);
        if (effect_name.Alive())
            effect_name.Text = shown.Name;
        cam.OrNone()?.Get<Animator>().OrNone()?.SetBool("isCamChange", shown.Name.StartsWith('G'));
    }
}
