/// <summary>The steps of one kind of unit on all floors.</summary>
public sealed class FootstepManager : Component
{
    /// <summary>The first that fits is heard.</summary>
    public List<FootstepConfig> footsteps = [];

    /// <param name="_restriction">Words that tell what kind of step it is.</param>
    public void DoFootstep(Room _room, Vector3 _position, string _restriction)
    {
        if (Cutscene.current.OrNone() is { skipping: true })
            return;
        var floor = Grid.Instance.GetGridObject<Tile>(_position).OrNone()?.tileMaterial ?? _room.floorMaterial;
        var words = _restriction.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        var fitting = footsteps.Find(step => step.material == floor && step.restriction.TrueForAll(words.Contains));
        fitting?.audioLibrary.OrNone()?.PlayWithEffects(_position, fitting.audioSource);
    }
}

/// <summary>Steps on one kind of floor.</summary>
public sealed class FootstepConfig
{
    public TileMaterials.Materials material;

    /// <summary>Words that the step must bring along.</summary>
    public List<string> restriction = [];
    public AudioLibrary? audioLibrary;

    /// <summary>Each step sounds from a copy of it; from a plain source, unless set.</summary>
    public AudioSource? audioSource;
}
