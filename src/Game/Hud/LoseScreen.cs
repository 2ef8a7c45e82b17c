/// <summary>Tells the player that the battle is lost.</summary>
public sealed class LoseScreen : EndScreen
{
    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static LoseScreen Instance { get; private set; } = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }

    /// <param name="_delay">In seconds.</param>
    public void Enable(float _delay) => After(_delay, () => Show(GameState.Loss));
}
