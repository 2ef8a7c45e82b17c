/// <summary>Fills the labels of a panel from a list of terms.</summary>
public sealed class GenericUI : Component
{
    public sealed class GenericUIConfig
    {
        /// <summary>The object that has the label, or has it below itself.</summary>
        public string elementName = "";

        /// <summary>A term, or the text itself.</summary>
        public string elementText = "";
    }

    /// <summary>What to write where.</summary>
    public List<GenericUIConfig> uiConfig = [];

    /// <summary>The panel's template, if the labels aren't here already.</summary>
    public SceneObject? uiTemplate;

    SceneObject? panel;

    public void UpdateUIConfigs()
    {
        foreach (var config in uiConfig)
            panel.OrNone()?.FindDescendant(config.elementName).OrNone()?.Below<Label>().OrNone()?.Text =
                LocaliseUtil.LabelText(config.elementText);
    }

    protected override void OnFirstStep()
    {
        panel = uiTemplate.Alive() ? uiTemplate.Copy(Object) : Object;
        if (panel != Object && panel.Transform is RectTransform rect)
            rect.Fill();
        UpdateUIConfigs();
    }

    protected override void OnEnable()
    {
        UpdateUIConfigs();
        LocaliseUtil.AddOnLocaliseEvent(UpdateUIConfigs);
    }

    protected override void OnDisable() => LocaliseUtil.RemoveOnLocaliseEvent(UpdateUIConfigs);
}

/// <summary>Colours as eight hexadecimal digits: red, green, blue and opacity.</summary>
public static class HexConverter
{
    public static string ColorToHex(Colour colour) => Convert.ToHexString(
        [.. new[] { colour.R, colour.G, colour.B, colour.A }.Select(part => (byte)Maths.Round(Math.Clamp(part, 0, 1) * 255))]);

    /// <summary>The colour of eight digits; six are an opaque colour.</summary>
    public static Colour HexToColor(string hex)
    {
        var parts = Convert.FromHexString(hex.Length >= 8 ? hex[..8] : hex[..6] + "FF");
        return new(parts[0] / 255f, parts[1] / 255f, parts[2] / 255f, parts[3] / 255f);
    }
}
