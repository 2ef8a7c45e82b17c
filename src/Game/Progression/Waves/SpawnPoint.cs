/// <summary>Where the units of a wave arrive.</summary>
public sealed class SpawnPoint : Component
{
    public enum SpawnPointType { Single, Room, Area }

    /// <summary>After so many picks that found no free tile, any will do.</summary>
    const int Patience = 5;

    /// <summary>What the point offers: its own tile, all of a room, or some tiles around it.</summary>
    public SpawnPointType type;

    /// <summary>The room whose tiles are offered, if the type says so.</summary>
    public Room? room;

    /// <summary>When set, only the free tile nearest to this is offered.</summary>
    public Transform? targetPosition;

    /// <summary>How the units that arrive in an area face.</summary>
    public Transform? spawnRotation;

    /// <summary>The area's tiles: so many to the point's right and ahead of it.</summary>
    public List<IntVector2> areaSpawnPoints = [];

    Tile? tile;
    int forceExecuteLimit;

    public int MaxCount => type switch
    {
        SpawnPointType.Area => areaSpawnPoints.Count,
        SpawnPointType.Room => int.MaxValue,
        _ => 1,
    };

    public List<Tile> GetAllSpawnTiles() => type == SpawnPointType.Room ? room.OrNone()?.AllBelow<Tile>() ?? []
        : (type == SpawnPointType.Area ? areaSpawnPoints : [IntVector2.zero]).Select(offset =>
            Grid.Instance.GetGridObject<Tile>(Transform.Position + Transform.Right * offset.x + Transform.Forward * offset.y)).Living();

    /// <summary>Adds the point's free tiles.</summary>
    public void GetAllValidSpawnPositions(List<Transform> result) =>
        result.AddRange(Narrowed(GetAllSpawnTiles().FindAll(IsUsable)).Select(free => free.Transform));

    /// <summary>One of the point's tiles by chance; none while all are taken.</summary>
    public Transform? GetSpawnPosition()
    {
        var offered = Narrowed(GetAllSpawnTiles().FindAll(candidate => forceExecuteLimit >= Patience || IsUsable(candidate)));
        if (offered.Count == 0)
        {
            forceExecuteLimit++;
            return null;
        }
        if (targetPosition.Alive())
            return offered[0].Transform;
        (tile, forceExecuteLimit) = (Chance.Of(offered), 0);
        return tile.Transform;
    }

    public Quaternion GetSpawnRotation(Transform? position) => !position.Alive() ? Quaternion.Identity
        : type == SpawnPointType.Area && spawnRotation.Alive() ? spawnRotation.Rotation
        : Transform.Rotation;

    /// <summary>The first of these units who stands on the tile that was picked last.</summary>
    public Entity? HasAlienOnSpawnPoint(List<Entity> units) =>
        tile.Alive() ? units.Find(unit => unit.Alive() && unit.CurrentTile == tile) : null;

    static bool IsUsable(Tile tile) => !tile.pathNode.IsObstructedByEntity(null) && tile.pathNode.LeadsOn;

    List<Tile> Narrowed(List<Tile> tiles) => targetPosition.Alive() && tiles.Count > 0
        ? [tiles.Lowest(one => Vector3.DistanceSquared(one.Transform.Position, targetPosition.Position))!]
        : tiles;
}
