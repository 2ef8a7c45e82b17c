/// <summary>A panel that a tooltip's text can name and fill.</summary>
public sealed class TooltipTemplate
{
    /// <summary>The name by which a text asks for the panel, as in &lt;template=name&gt;.</summary>
    public string name = "";

    /// <summary>Its labels are called "tooltip:" and their key; its optional parts begin inactive.</summary>
    public SceneObject? template;
}

/// <summary>A style of the one typeface, which a tooltip's text can name.</summary>
public sealed class TooltipFont
{
    /// <summary>The name by which a text asks for the style, as in &lt;font=name&gt;.</summary>
    public string fontName = "";

    /// <summary>The style's letters are bold.</summary>
    public bool bold;

    /// <summary>The size of the style's letters.</summary>
    public float size = 15;
}

/// <summary>Makes a panel of a tooltip's text and puts it in its place. One is shown at a time.</summary>
public sealed class Tooltips : Component
{
    static readonly Vector2[] sides =
        [new(-1, 1), new(0, 1), new(1, 1), new(1, 0), new(1, -1), new(0, -1), new(-1, -1), new(-1, 0)];

    /// <summary>What a text that names no template is built of: a panel, and boxes with a label each.</summary>
    public SceneObject panelTemplate = null!, textBoxTemplate = null!;

    /// <summary>The panels that texts can name.</summary>
    public List<TooltipTemplate> templates = [];

    /// <summary>The styles of letters that texts can name.</summary>
    public List<TooltipFont> fonts = [];

    readonly Dictionary<string, TemplatePanel> made = [];
    bool isPanelKept;

    /// <summary>What a panel in the world belongs to, and how far from it on the screen it stands.</summary>
    (Transform Thing, Vector3 Away)? place;

    /// <summary>None where no tooltips are shown.</summary>
    public static Tooltips? Instance { get; private set; }

    /// <summary>The tooltip that is shown; none while there is none.</summary>
    public Tooltip? Current { get; private set; }
    public RectTransform? Panel { get; private set; }

    protected override void OnCreate() => Instance = this;

    /// <param name="attached">None for a thing in the world: its panel stands at the pointer.</param>
    public void AddTooltip(Tooltip tooltip, RectTransform? attached)
    {
        if (!IsActiveAndEnabled || tooltip.Text is not { Length: > 0 } text)
            return;
        HideTooltip();
        (Current, Panel) = (tooltip, (RectTransform)CreateTooltip(text).Transform);
        Panel.LayOut();
        Place(Panel, tooltip, attached);
        if (!attached.Alive())
            MakeWay();
    }

    /// <summary>
    /// Moves the panel along with the thing that it tells of, or it would cover other tiles when the view moves on.
    /// </summary>
    protected override void OnLateStep()
    {
        if (!Panel.Alive() || place is not var (thing, away) || !thing.Alive())
            return;
        Panel.LocalPosition = OnScreen(thing) + away;
        if (Answers.Exists(FreePlace.Of(Panel).Overlaps))
            MakeWay();
    }

    /// <summary>The panel covers neither its thing, nor a unit, nor a lesson's box, nor what the player is told of an order.</summary>
    void MakeWay()
    {
        var thing = Current!.Above<GridObject>().OrNone() ?? (Component)Current;
        Panel!.Position += FreePlace.WayFor(FreePlace.Of(Panel),
            [.. FreePlace.OfThing(thing.Object), .. SignSpacing.Units, .. MakesWay.Boxes, .. Answers]);
        place = (Current.Transform, Panel.LocalPosition - OnScreen(Current.Transform));
    }

    /// <summary>
    /// What the click that has opened the panel is answered by, often only after it: the signs on the way, the damage, a door's price
    /// and the notes.
    /// </summary>
    static List<Bounds> Answers
    {
        get
        {
            List<Bounds> all = Camera.Main.OrNone() is { } eye ? FloorSign.PlacesSeenBy(eye) : [];
            foreach (var answer in (Bounds?[])[HUD.Instance.OrNone()?.damagePreview.OrNone()?.Place,
                HUD.Instance.OrNone()?.doorUnlockCostPreview.OrNone()?.Place, InfoNotificationManager.Place])
                if (answer is { } place)
                    all.Add(place);
            return all;
        }
    }

    Vector3 OnScreen(Transform thing) => Camera.Main.OrNone() is { } eye
        ? ((RectTransform)Transform).ToLocal(eye.ToScreen(thing.Position) with { Z = 0 })
        : Vector3.Zero;

    public void HideTooltip()
    {
        if (isPanelKept)
            Panel.OrNone()?.Object.SetActive(false);
        else
            Panel.OrNone()?.Object.DestroyNow();
        (Current, Panel, place) = (null, null, null);
    }

    SceneObject CreateTooltip(string text)
    {
        var template = text.GetRichText() is { key: "template" } tag ? templates.Find(entry => entry.name == tag.value) : null;
        isPanelKept = template?.template.Alive() == true;
        if (!isPanelKept)
            return new AutomaticPanel(this).Build(text);
        if (!made.TryGetValue(template!.name, out var panel))
            made[template.name] = panel = new(template.template!, Object);
        return panel.Fill(text);
    }

    void Place(RectTransform panel, Tooltip tooltip, RectTransform? attached)
    {
        var screen = (RectTransform)Transform;
        var middle = attached.Alive()
            ? attached.ToWorld(new(attached.Corner + attached.Size / 2, 0)) : new(TarnwickCursor.CursorPos, 0);
        var from = screen.ToLocal(middle).AsVector2();
        var shift = sides[(int)tooltip.location] * ((attached.OrNone()?.Size ?? Vector2.Zero) + panel.Size) / 2 + tooltip.offset;
        var at = from + shift;
        if (tooltip.enableScreenResolver)
        {
            var room = Vector2.Max(screen.Size - panel.Size, Vector2.Zero) / 2;
            at = new(MathF.Abs(at.X) > room.X ? from.X - shift.X : at.X, MathF.Abs(at.Y) > room.Y ? from.Y - shift.Y : at.Y);
            at = Vector2.Clamp(at, -room, room);
        }
        panel.LocalPosition = new(Vector2.Truncate(at), 0);
    }
}
