/// <summary>A component with state of its own in a battle: the start-up sets it up, and saves keep it.</summary>
[GameSave]
public abstract class GameBehaviour : TarnwickBehaviour
{
    protected override void OnCreate()
    {
        if (InitialisationManager.initialising && InitialisationManager.Instance.Alive())
            InitialisationManager.Instance.tarnwickBehaviours.Add(this);
    }
}
