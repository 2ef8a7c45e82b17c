namespace Engine;

/// <summary>On a camera's object: does something to its picture. Several come in the order of the components.</summary>
public interface IPictureEffect
{
    /// <summary>Asked once a frame while both are on, with or without a window.</summary>
    void Describe(PictureSteps steps);
}

/// <summary>A picture beside the window's that lasts for one frame.</summary>
/// <param name="Coarser">So many times less wide and high than the window.</param>
public sealed record Scratch(int Number, int Coarser = 1, bool HasFineShades = false, bool SharesDepths = false);

/// <summary>One run of a shader over a picture. It can read the depths of the camera's, unless it draws into that.</summary>
/// <param name="Shader">A file in Shaders/Steps, and after it the switches that it is built with.</param>
public sealed record PictureStep(string Shader, Scratch Into)
{
    /// <summary>Only the pixels that this part of the world may cover.</summary>
    public Bounds? Within { get; set; }

    /// <summary>Its colours, multiplied by their opacity, are laid over what is there.</summary>
    public bool Blends { get; set; }

    public Dictionary<string, object> Values { get; } = [];

    /// <param name="value">A vector of four, a matrix, a scratch picture, or a row of numbers.</param>
    public PictureStep Set(string name, object value)
    {
        Values[name] = value;
        return this;
    }
}

/// <summary>What is done to a camera's picture in this frame: the game describes it, the window draws it.</summary>
public sealed class PictureSteps
{
    /// <summary>The camera's own. Its opacity tells what glows: who draws into it keeps that.</summary>
    public static readonly Scratch Picture = new(-1);

    int borrowed;

    public List<PictureStep> All { get; } = [];

    /// <summary>The pictures that start out clear, and the meshes that are drawn into each in white before any step.</summary>
    public List<(Scratch Scratch, IReadOnlyList<MeshRenderer> Shapes)> Prepared { get; } = [];

    public PictureStep Add(string shader, Scratch into)
    {
        All.Add(new(shader, into));
        return All[^1];
    }

    /// <summary>A clear picture, for this frame.</summary>
    public Scratch Borrow(int coarser = 1, bool hasFineShades = false) => Prepare(new(borrowed++, coarser, hasFineShades), []);

    /// <summary>A picture that is white where these meshes are seen in the camera's picture, else clear.</summary>
    public Scratch Silhouettes(IReadOnlyList<MeshRenderer> shapes) => Prepare(new(borrowed++, SharesDepths: true), shapes);

    /// <summary>The camera's picture as the steps so far leave it.</summary>
    public Scratch Copy() => Add("copy", new(borrowed++)).Set("original", Picture).Into;

    Scratch Prepare(Scratch scratch, IReadOnlyList<MeshRenderer> shapes)
    {
        Prepared.Add((scratch, shapes));
        return scratch;
    }

    internal void Clear()
    {
        All.Clear();
        Prepared.Clear();
        borrowed = 0;
    }
}
