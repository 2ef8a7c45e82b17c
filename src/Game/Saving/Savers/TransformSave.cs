using Tarnwick.Saving;

/// <summary>Lets a save keep where its object stands, how it is turned and how large it is.</summary>
public sealed class TransformSave : GameBehaviour
{
    // What a save brought, until the after-load pass has put the object there.
    Vector3? position, angles, scale;

    [GameSave] public Vector3 localPosition { get => position ?? Transform.LocalPosition; set => position = value; }
    [GameSave] public Vector3 localEulerRotation { get => angles ?? Transform.LocalAngles; set => angles = value; }
    [GameSave] public Vector3 localScale { get => scale ?? Transform.LocalScale; set => scale = value; }

    public void SetPositionY(float y) => Transform.LocalPosition = Transform.LocalPosition with { Y = y };

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if (position is not null)
        {
            (Transform.LocalScale, Transform.LocalPosition, Transform.LocalAngles) = (localScale, localPosition, localEulerRotation);
            foreach (var unit in AllBelow<Entity>())
                unit.UpdateGridObjects();
        }
        position = angles = scale = null;
    }
}
