/// <summary>Moves a door's leaf.</summary>
public interface IDoorAnimation
{
    void StartDoorAnimation(float speed, Vector3 target);
    bool FinishedMoving { get; }

    /// <summary>Seconds that the present movement should take.</summary>
    float Length { get; }
}
