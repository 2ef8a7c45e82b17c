/// <summary>Takes the colour out of a camera's picture while it is on: the camera beside it, or else the main one.</summary>
public sealed class Desaturate : Component
{
    /// <summary>How bright the grey picture is; 1 is as bright as before.</summary>
    public float m_Brightness = 1;

    /// <summary>Real seconds that the colour takes to drain.</summary>
    public float seconds;

    Camera? eye;
    float brightnessBefore, share;

    protected override void OnLateStep()
    {
        if (!eye.Alive())
        {
            eye = Get<Camera>().OrNone() ?? Camera.Main;
            brightnessBefore = eye.OrNone()?.Brightness ?? 1;
        }
        share = seconds > 0 ? MathF.Min(share + Time.RealStep / seconds, 1) : 1;
        Show();
    }

    protected override void OnDisable()
    {
        share = 0;
        Show();
        eye = null;
    }

    void Show()
    {
        if (eye.Alive())
            (eye.Grey, eye.Brightness) = (share, brightnessBefore * float.Lerp(1, m_Brightness, share));
    }
}
