/// <summary>The steps of one kind of unit on all floors.</summary>
public sealed class FootstepManager : Component
{
    /// <summary>Clips bring the same few texts again and again.</summary>
    static readonly Dictionary<string, string[]> tagsOf = [];

    /// <summary>A step that names no source of its own sounds from a copy of this one.</summary>
    public AudioSource? defaultAudioSource;

    /// <summary>The sounds of steps. The first that fits is heard: list those with tags before those without.</summary>
    public List<FootstepConfig> Footsteps = [];

    /// <param name="restriction">Tags that tell what kind of step it is.</param>
    public void DoFootstep(Room room, Vector3 position, string restriction)
    {
        if (CutsceneManager.IsCutsceneSkipping)
            return;
        var floor = Grid.Instance.GetGridObject<Tile>(position).OrNone()?.tileMaterial ?? room.floorMaterial;
        if (!tagsOf.TryGetValue(restriction, out var tags))
            tagsOf[restriction] = tags = restriction.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        foreach (var step in Footsteps)
            if (step.Fits(floor, tags))
            {
                step.audioLibrary.OrNone()?.PlayWithEffects(position, step.audioSource.OrNone() ?? defaultAudioSource);
                return;
            }
    }
}

/// <summary>Steps on one kind of floor.</summary>
public sealed class FootstepConfig
{
    /// <summary>The floor.</summary>
    public TileMaterials.Materials material;

    /// <summary>Tags that the step must bring along; an empty one stands for any.</summary>
    public List<string> restriction = [];

    /// <summary>The sounds of the step.</summary>
    public AudioLibrary? audioLibrary;

    /// <summary>Each step sounds from a copy of this source.</summary>
    public AudioSource? audioSource;

    public bool Fits(TileMaterials.Materials floor, string[] tags)
    {
        if (floor != material)
            return false;
        foreach (var tag in restriction)
            if (tag == "" ? tags.Length == 0 : !tags.Contains(tag))
                return false;
        return true;
    }
}
