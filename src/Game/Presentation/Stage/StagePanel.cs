/// <summary>Lets whoever looks at the stage set its light, halt it, and name one of its figures.</summary>
public sealed class StagePanel : Component
{
    /// <summary>The figure that bears the name.</summary>
    public Transform? named;

    /// <summary>Stands above the figure that bears the name.</summary>
    public Canvas? tag;
    public Label? tagText;

    /// <summary>The words on the button that halts the stage.</summary>
    public Label? haltText;

    public void SetLight(float brightness)
    {
        if (Camera.Main.Alive())
            Camera.Main.Brightness = brightness;
    }

    public void SetName(string name)
    {
        if (tagText.Alive())
            tagText.Text = name;
        tag.OrNone()?.Object.SetActive(name != "");
    }

    /// <summary>Stops all figures, or lets them go on.</summary>
    public void Halt()
    {
        Time.Scale = Time.Scale == 0 ? 1 : 0;
        if (haltText.Alive())
            haltText.Text = Time.Scale == 0 ? "Go on" : "Halt";
    }

    public void Leave()
    {
        Time.Scale = 1;
        LoadLevel.LeaveForMenu();
    }

    protected override void OnLateStep()
    {
        if (tag.Alive() && named.Alive())
            tag.Transform.Position = named.Position + new Vector3(0, 1.3f, 0);
    }
}
