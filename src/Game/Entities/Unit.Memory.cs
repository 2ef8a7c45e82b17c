using Game.Abilities.Effects;
using static Game.Abilities.Effects.MarkTileEffect;

namespace Game;

// Whom a unit knows and where it last saw them, and the tiles that it wants to search.
public sealed partial class Unit
{
    /// <summary>
    /// Notes a lead: a tile that is worth a look, and the enemy who was seen there. Enemies come first, the last seen before the
    /// others; then the nearest tile, but anything else before a sound, of which it only follows the newest.
    /// </summary>
    public void Note(Tile tile, InvestigateTypes why, Entity? enemy = null)
    {
        if (enemy.Alive())
            Remember(enemy, tile);
        else if (tile != user.CurrentTile && tile.CanBeInvestigated && IsNews(tile, why))
            Queue(tile, why);
    }

    /// <summary>It is done with a lead, be it that it has looked there or that it can't. Whom it saw there, it forgets.</summary>
    /// <returns>Whether it wanted to search the tile.</returns>
    public bool BeDoneWith(Tile tile)
    {
        foreach (var (enemy, last) in lastKnownEnemyTiles)
            if (last == tile)
            {
                lastKnownEnemyTiles.Remove(enemy);
                enemyList.Remove(enemy);
            }
        var isSearched = Drop(tile);
        onInvestigateTileChanged.Raise();
        return isSearched;
    }

    bool Drop(Tile tile)
    {
        investigateTileDict.Remove(tile);
        return investigateTileList.Remove(tile);
    }

    /// <summary>Those who are gone make room: each would keep its whole figure in memory.</summary>
    void Remember(Entity enemy, Tile tile)
    {
        enemyList.RemoveAll(known => !known.Alive() || known == enemy);
        if (enemy.IsAlive)
            enemyList.Insert(0, enemy);
        foreach (var known in lastKnownEnemyTiles.Keys)
            if (!known.Alive())
                lastKnownEnemyTiles.Remove(known);
        lastKnownEnemyTiles[enemy] = tile;
    }

    /// <summary>A body is news also on a tile that it wanted to search for another reason.</summary>
    bool IsNews(Tile tile, InvestigateTypes why) => !investigateTileDict.TryGetValue(tile, out var known)
        || why == InvestigateTypes.BloodAndCorpses && known != why;

    void Queue(Tile tile, InvestigateTypes why)
    {
        Drop(tile);
        foreach (var (old, reason) in investigateTileDict)
            if (why == InvestigateTypes.Sound && reason == why)
                Drop(old);
        var outranksFirst = why != InvestigateTypes.Sound && TileToInvestigate.OrNone() is { } first
            && investigateTileDict.GetValueOrDefault(first) == InvestigateTypes.Sound;
        var farther = investigateTileList.FindIndex(other => DistanceTo(other) > DistanceTo(tile));
        investigateTileList.Insert(outranksFirst ? 0 : farther < 0 ? investigateTileList.Count : farther, tile);
        investigateTileDict[tile] = why;

        float DistanceTo(Tile other) => Vector3.Distance(Transform.Position, other.Transform.Position);
    }

    /// <summary>It sees somebody, on that tile or on the one where they stand.</summary>
    public void EntityEnteredVision(Entity? _enemy, Tile? _tile = null)
    {
        if (!_enemy.Alive() || _enemy.HasLabel("Remains") || SeenTile(_enemy, _tile).OrNone() is not { } tile)
            return;
        if (_enemy.faction != user.faction)
        {
            if (_enemy.IsAlive)
                ClearAllInvestigations(goCalm: false);
            Note(tile, InvestigateTypes.EnemyPosition, _enemy);
        }
        if (!_enemy.unit.Alive() || _enemy.unit.canBeSeenBy.Contains(user))
            return;
        Log.Info($"******** Can Be Seen Add {_enemy} {this} ********");
        _enemy.unit.canBeSeenBy.Add(user);
    }

    public void EntityLeftVision(Entity? _ent, Tile? _tile = null)
    {
        if (!_ent.Alive())
            return;
        if ((SeenTile(_ent, _tile).OrNone() ?? lastKnownEnemyTiles.GetValueOrDefault(_ent)).OrNone() is { } tile)
            Note(tile, InvestigateTypes.EnemyPosition, _ent);
        if (!_ent.IsAlive)
            RemoveEnemy(_ent);
        Log.Info($"******** Can Be Seen Remove {_ent} {this} ********");
        _ent.unit.OrNone()?.canBeSeenBy.Remove(user);
    }

    /// <summary>None for a place that nobody could search.</summary>
    static Tile? SeenTile(Entity entity, Tile? tile) =>
        (tile.OrNone() ?? entity.CurrentTile.OrNone()) is { CanBeInvestigated: true } seen ? seen : null;

    public void RemoveEnemy(Entity _enemy)
    {
        if (lastKnownEnemyTiles.TryGetValue(_enemy, out var tile))
            BeDoneWith(tile);
    }

    public void RemoveAlienTile(Tile _enemyTile) => BeDoneWith(_enemyTile);

    /// <summary>It is after others now, and others are after it.</summary>
    void ChangeSides(Faction old, Faction now)
    {
        // Whoever was made to fight for the other side is on his guard when he comes to himself, as after any alarm.
        quietTurns = 0;
        foreach (var unit in LifeformManager.Instance.AllEntities.Living())
            unit.unit.OrNone()?.onInvestigateTileChanged.Raise();
    }

    /// <summary>It has looked at a tile and forgets it, or is alarmed by what lies there.</summary>
    public void ClearTile(Tile _tile)
    {
        if (!BeDoneWith(_tile))
            return;
        var bodies = UnitsOn(_tile).FindAll(entity => entity != user && !entity.IsAlive && !entity.isExiled
            && !deadEntitiesInvestigated.Contains(entity));
        deadEntitiesInvestigated.AddRange(bodies);
        if (bodies.Count > 0)
            Alarm();
        else if (!TileToInvestigate.Alive() && alertState != AlertState.Alert)
            BecomeCalm();
    }

    static List<Entity> UnitsOn(Tile tile) =>
        [.. tile.gridObject.GetRelativeGridObjectsWithComponentInParent<Entity>().Distinct()];

    /// <summary>Leaves a tile alone on which a friend already stands. A guard asks him whom he is after, and looks there, too.</summary>
    public void CheckSpecificTile(Tile? _tileToCheck, bool LOSRequired)
    {
        if (!_tileToCheck.Alive()
            || LOSRequired && user.vision.OrNone()?.lastVisionData?.allVisionTiles.Contains(_tileToCheck) != true)
            return;
        var friend = UnitsOn(_tileToCheck).Find(entity => entity.IsAlive && entity.unit.Alive() && IsOnMySide(entity));
        if (!HasSearch || !friend.Alive())
            return;
        if (showLastEnemyTile && friend.unit!.alertState == AlertState.Alert && friend.unit.LastAlienTile.OrNone() is { } lead)
            Note(lead, InvestigateTypes.Sound);
        ClearTile(_tileToCheck);
    }

    bool IsOnMySide(Entity entity) => entity.faction == user.faction
        || user.faction == Faction.Mirage && entity.faction == Faction.Human;

    bool HasSearch => TileToInvestigate.Alive() || LastAlienTile.Alive();

    public void CheckNextTileEvent(Tile _current, Tile _next)
    {
        if (HasSearch && UnitsOn(_next).Exists(entity => entity.IsAlive && entity.unit.Alive()))
            ClearTile(_next);
    }

    void ReachedTileEvent(Tile _from, Tile _to)
    {
        if (user.CurrentTile != _to)
            return;
        if (HasSearch)
        {
            // Who looks around where he wanted to go is done with that tile only afterwards.
            if (_to != Destination || !Below<LookAroundEffect>().Alive())
                ClearTile(_to);
            if (TileToInvestigate.OrNone() is { } next && next != _to)
                CheckSpecificTile(next, LOSRequired: true);
        }
        if (_from.tileFOW.fowState != _to.tileFOW.fowState)
            _to.tileFOW.UpdateRenderers();
    }

    public void ClearAllInvestigations(bool goCalm)
    {
        (investigateTileList, investigateTileDict) = ([], []);
        onInvestigateTileChanged.Raise();
        if (goCalm && alertState != AlertState.Alert)
            alertState = AlertState.Calm;
    }

    /// <summary>Forgets all that it is after. Whom it spares only for a while, it keeps in mind.</summary>
    public void ClearAllEnemyTiles()
    {
        enemyList.RemoveAll(IsSought);
        foreach (var enemy in lastKnownEnemyTiles.Keys)
            if (IsSought(enemy))
                lastKnownEnemyTiles.Remove(enemy);
        onInvestigateTileChanged.Raise();

        bool IsSought(Entity enemy) => !enemy.Alive() || user.IsMyEnemy(enemy);
    }

    public void ClearAllMarkedTiles()
    {
        ClearAllEnemyTiles();
        ClearAllInvestigations(goCalm: true);
    }

    /// <summary>It has new tiles to search, and has seen these dead.</summary>
    public void OnUpdatedInvestigate(List<Entity> _newEntitiesSeen)
    {
        UpdateBloodAndCorpseLists(_newEntitiesSeen);
        onInvestigateTileChanged.Raise();
    }

    public void UpdateBloodAndCorpseLists(List<Entity> _newDeadEnts)
    {
        foreach (var dead in _newDeadEnts)
            (dead.HasLabel("Remains") ? remainsSeen : corpsesSeen).Remember(dead);
    }
}
