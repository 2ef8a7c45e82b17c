/// <summary>While it is active the hub's camera rests on it.</summary>
public sealed class CloseUp : Component
{
    /// <summary>Half the height of what is seen, in metres.</summary>
    public float size = 2;

    protected override void OnEnable() => CityBuilding.CameraManager.instance.OrNone()?.Visit(this);
    protected override void OnDisable() => CityBuilding.CameraManager.instance.OrNone()?.Leave(this);
}
