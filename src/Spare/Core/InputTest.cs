/// <summary>Writes to the log which of four keys are held.</summary>
public sealed class InputTest : Component
{
    protected override void OnStep()
    {
        foreach (var key in (ReadOnlySpan<Key>)[Key.Q, Key.W, Key.E, Key.R])
            if (Input.Held(key))
                Log.Info($"{key}");
    }
}
