/// <summary>Draws the eye to something with a line around it.</summary>
public sealed class CutsceneHighlight : Component
{
    /// <summary>What gets the line.</summary>
    public List<SceneObject> highlightObjects = [];

    /// <summary>The line's colour.</summary>
    public Colour highlightColour = new(1, 0, 0);

    /// <summary>The line comes and goes.</summary>
    public bool pulseHighlight = true;

    /// <summary>How many times a second the line comes and goes.</summary>
    public float pulseFrequency = 1;

    /// <summary>Heard while the line pulses.</summary>
    public AudioLibrary? pulseSFX;

    AudioSource? pulseSource;

    public void StartHighlight()
    {
        if (HighlighterCheck() is not [var first, ..] lines)
            return;
        Silence();
        if (!pulseHighlight)
        {
            lines.ForEach(line => line.Show(highlightColour, fades: true, throughWalls: true));
            return;
        }
        Run(Pulse(lines));
        pulseSource = pulseSFX.OrNone()?.PlayClip(first.Transform.Position);
    }

    public void StopHighlight()
    {
        Silence();
        HighlighterCheck().ForEach(line => line.Show(Colour.Clear, fades: false, throughWalls: true));
    }

    List<OutlineGlow> HighlighterCheck()
    {
        if (highlightObjects.Count == 0)
            Log.Error($"No highlight objects selected for {Name}");
        return highlightObjects.Living().ConvertAll(OutlineGlow.On);
    }

    void Silence()
    {
        StopRoutines();
        pulseSource.OrNone()?.Stop();
        pulseSource.OrNone()?.Object.Destroy();
    }

    IEnumerator Pulse(List<OutlineGlow> lines)
    {
        for (var time = 0f; ; time += Time.Step)
        {
            var opacity = highlightColour.A * (1 - MathF.Cos(time * pulseFrequency * MathF.Tau)) / 2;
            foreach (var line in lines)
                line.OrNone()?.Show(highlightColour with { A = opacity }, fades: false, throughWalls: true);
            yield return null;
        }
    }
}
