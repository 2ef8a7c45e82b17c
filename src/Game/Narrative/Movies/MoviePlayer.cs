/// <summary>A picture that stands for a while and drifts.</summary>
public sealed class Shot
{
    /// <summary>The picture that is seen.</summary>
    public Sprite? picture;

    /// <summary>Seconds for which the picture stands.</summary>
    public float seconds = 3;

    /// <summary>Seconds in which it takes the place of the shot before.</summary>
    public float crossFade = 0.5f;

    /// <summary>How far the picture moves while it stands, in canvas units.</summary>
    public Vector2 pan;

    /// <summary>The picture's size at the end.</summary>
    public float zoom = 1;

    /// <summary>The term that is read with the picture.</summary>
    [Term] public string caption = "";
}

/// <summary>Shots, one after the other.</summary>
public sealed record Movie(List<Shot> Shots) : IAsset<Movie>
{
    public static string Folder => "movies";

    public static Movie Read(Node file) => new([.. file["shots"].Items.Select(shot => shot.Record<Shot>())]);
}

/// <summary>Shows a movie, in real time.</summary>
public sealed class MoviePlayer : Component
{
    /// <summary>The movie that is shown.</summary>
    public Movie? movie;

    /// <summary>The movie begins again and never ends.</summary>
    public bool loop;

    /// <summary>Cuts the pictures; it grows with them until it fills the width or the height of what it lies on.</summary>
    public RectTransform? window;

    /// <summary>Two pictures, one over the other: the shot that goes, and the one that comes.</summary>
    public Picture? behind, front;

    /// <summary>Shows the shots' captions.</summary>
    public Label? caption;

    /// <summary>The last shot is over.</summary>
    public readonly EventList onEnd = new();

    Routine? playing;

    public bool IsPlaying => playing is { IsDone: false };
    public bool IsPaused { get; set; }

    public void Play()
    {
        Stop();
        if (movie is { Shots.Count: > 0 })
            playing = Run(Show(movie));
    }

    /// <summary>Stops the movie. The picture stays as it is; its caption goes.</summary>
    public void Stop()
    {
        playing?.Stop();
        caption.OrNone()?.Text = "";
        IsPaused = false;
    }

    IEnumerator Show(Movie shown)
    {
        do
            foreach (var (i, shot) in shown.Shots.Index())
            {
                if (shot.picture?.PaintAhead() is { IsCompleted: false } painting)
                    yield return painting;
                // While this one stands, so that the cut waits for nothing.
                _ = shown.Shots.GetSafe(i + 1)?.picture?.PaintAhead();
                yield return Show(shot);
            }
        while (loop);
        onEnd.Raise();
    }

    IEnumerator Show(Shot shot)
    {
        if (behind.Alive() && front.Alive())
            (behind.Sprite, behind.Tint, behind.Rect.Place, behind.Rect.LocalScale) =
                (front.Sprite, front.Tint, front.Rect.Place, front.Rect.LocalScale);
        caption.OrNone()?.Text = LocaliseUtil.GetTerm(shot.caption);
        var time = 0f;
        do
        {
            Pose(shot, time);
            yield return null;
        }
        while ((time += IsPaused ? 0 : Time.RealStep) < shot.seconds);
    }

    void Pose(Shot shot, float time)
    {
        if (!front.Alive())
            return;
        if (window.Alive() && window.Object.Parent.OrNone()?.Transform is RectTransform screen)
            window.LocalScale = new(MathF.Min(screen.Size.X / window.Size.X, screen.Size.Y / window.Size.Y));
        var (share, seen) = (shot.seconds > 0 ? time / shot.seconds : 0, shot.crossFade > time ? time / shot.crossFade : 1);
        (front.Sprite, front.Tint) = (shot.picture, Colour.White with { A = seen });
        (front.Rect.Place, front.Rect.LocalScale) = (shot.pan * share, new(float.Lerp(1, shot.zoom, share)));
        if (behind.Alive())
            behind.enabled = seen < 1 && behind.Sprite is not null;
    }
}
