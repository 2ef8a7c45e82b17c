/// <summary>The steps of one kind of unit on all floors.</summary>
public sealed class FootstepManager : Component
{
    public List<FootstepConfig> footsteps = [];

    public void DoFootstep(Room _room, Vector3 _position, string _restriction) { }
}

/// <summary>Steps on one kind of floor.</summary>
public sealed class FootstepConfig
{
    public TileMaterials.Materials material;

    /// <summary>Words that the step must bring along.</summary>
    public List<string> restriction = [];
    public AudioLibrary? audioLibrary;
}
