/// <summary>
/// A line that a unit speaks, for as long as the player sees the speaker. It stays below the screen's notes and banners.
/// </summary>
[StepOrder(2)]
public sealed class SpeechBubbles : HudPiece
{
    /// <summary>Takes the line's colour.</summary>
    public Picture bubbleImage = null!;

    /// <summary>Shows the line.</summary>
    public Label tmpText = null!;

    /// <summary>All that is seen of the bubble.</summary>
    public SceneObject child = null!;

    /// <summary>Is put where the speaker's health floats, however tall it is; may be left out.</summary>
    public Transform? anchor;

    Entity? entity;
    Vector3 overSpeaker;
    string currentText = "";
    int linesBegun;

    bool IsSpeakerSeen => entity.OrNone()?.CurrentTile.OrNone()?.tileFOW.OrNone() is { fowState: TileVisibilityState.Visible };

    protected override void OnCreate()
    {
        overSpeaker = child.Transform.LocalPosition;
        child.SetActive(false);
        On.FogChange(EntityTileCheck);
    }

    protected override void OnEnable() => LocaliseUtil.AddOnLocaliseEvent(UpdateBubbleText);
    protected override void OnDisable() => LocaliseUtil.RemoveOnLocaliseEvent(UpdateBubbleText);
    protected override void OnFirstStep() => entity = entity.OrNone() ?? Above<Entity>();

    public void SetEntity(Entity entity)
    {
        this.entity = entity;
        if (anchor.Alive() && entity.uiInfo.Alive())
            anchor.Position = entity.Transform.Position + new Vector3(0, entity.uiInfo.worldCanvasOffset, 0);
    }

    /// <param name="text">A term, or the words themselves.</param>
    /// <param name="onComplete">Not called for a line that is cut short.</param>
    public void ShowSpeechBubble(string text, Colour colour, float timeOnScreen, Action? onComplete)
    {
        if (!IsActiveAndEnabled)
            return;
        HideCurrentBubble();
        linesBegun++;
        if (!IsSpeakerSeen)
        {
            Complete(onComplete);
            return;
        }
        (currentText, bubbleImage.Tint) = (text, colour);
        UpdateBubbleText();
        Run(Bubble(timeOnScreen, onComplete));
    }

    IEnumerator Bubble(float seconds, Action? onComplete)
    {
        child.SetActive(true);
        if (!CutsceneManager.IsCutsceneSkipping)
            yield return Wait.Seconds(seconds);
        child.SetActive(false);
        Complete(onComplete);
    }

    void Complete(Action? onComplete)
    {
        var line = linesBegun;
        MainThreadDispatcher.Instance.Add(() =>
        {
            // Frames have passed: the end of this line must not take the next one away.
            if (this.Alive() && line == linesBegun)
                onComplete?.Invoke();
        });
    }

    public void HideCurrentBubble()
    {
        StopRoutines();
        child.SetActive(false);
    }

    protected override void OnLateStep()
    {
        if (!child.ActiveSelf || !entity.Alive() || Camera.Main.OrNone() is not { } eye)
            return;
        // Else it would hang over whoever stands at the screen's edge.
        child.Get<Canvas>()!.enabled = IsShown(eye, entity.Transform.Position) || IsShown(eye, Transform.Position);
        child.Transform.LocalPosition = overSpeaker;
        var own = FreePlace.Of((RectTransform)child.Transform, eye);
        var above = HandleScreenOverlays.Banners;
        if (InfoNotificationManager.Place is { } notes)
            above.Add(notes);
        above.RemoveAll(text => own.High.Y < text.Low.Y || own.High.X < text.Low.X || own.Low.X > text.High.X);
        if (above.Count == 0)
            return;
        var height = ((RectTransform)child.Transform).Size.Y;
        child.Transform.LocalPosition -=
            new Vector3(0, (own.High.Y - above.Min(static text => text.Low.Y)) * height / own.Size.Y, 0);
    }

    static bool IsShown(Camera eye, Vector3 place) => eye.ToScreen(place) is { Z: > 0 } pixel
        && pixel.X >= 0 && pixel.X <= Screen.Width && pixel.Y >= 0 && pixel.Y <= Screen.Height;

    void UpdateBubbleText() => tmpText.Text = LocaliseUtil.TextOrTerm(currentText);

    void EntityTileCheck()
    {
        if (child.ActiveSelf && entity.Alive() && !IsSpeakerSeen)
            HideCurrentBubble();
    }
}
