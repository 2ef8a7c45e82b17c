namespace Tarnwick;

/// <summary>Scenery that bars its cell. Switched off, it gives the links back.</summary>
public sealed class PathRemoveConnections : Component
{
    /// <summary>Nobody walks through.</summary>
    public bool blockMovement;

    /// <summary>Nobody sees through.</summary>
    public bool blockVision;

    /// <summary>Also bars the diagonal steps around its cell's corners.</summary>
    public bool blockDiagonals = true;

    /// <summary>Also bars the links to tiles of other rooms.</summary>
    public bool recalulateThroughWalls;

    /// <summary>Applies its switches to the links: whoever changes one calls this.</summary>
    public void OnPathGenBlockPhase() => throw new NotImplementedException();

    public void SetBlockMoveTrue() => throw new NotImplementedException();
    public void SetBlockMoveFalse() => throw new NotImplementedException();
    public void SetBlockVisionTrue() => throw new NotImplementedException();
    public void SetBlockVisionFalse() => throw new NotImplementedException();
    public void SetBlockDiagonalsTrue() => throw new NotImplementedException();
    public void SetBlockDiagonalsFalse() => throw new NotImplementedException();
}
