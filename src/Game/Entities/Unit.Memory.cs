using Game.Abilities.Effects;

namespace Game;

// Whom a unit knows and where it last saw them, and the tiles that it wants to search.
public sealed partial class Unit
{
    /// <summary>It sees somebody, on that tile or on the one where they stand.</summary>
    public void EntityEnteredVision(Entity? _enemy, Tile? _tile = null)
    {
        if (!_enemy.Alive() || _enemy.HasLabel("Remains") || SeenTile(_enemy, _tile).OrNone() is not { } tile)
            return;
        if (_enemy.faction != user.faction)
        {
            enemyList.Remove(_enemy);
            if (_enemy.IsAlive)
            {
                ClearAllInvestigations(goCalm: false);
                enemyList.Insert(0, _enemy);
            }
            RememberTile(_enemy, tile);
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
        if (SeenTile(_ent, _tile).OrNone() is { } tile)
            RememberTile(_ent, tile);
        if (_ent.IsAlive)
        {
            enemyList.Remove(_ent);
            enemyList.Insert(0, _ent);
        }
        else
        {
            RemoveEnemy(_ent);
        }
        Log.Info($"******** Can Be Seen Remove {_ent} {this} ********");
        _ent.unit.OrNone()?.canBeSeenBy.Remove(user);
    }

    /// <summary>Those who are gone make room: each would keep its whole figure in memory.</summary>
    void RememberTile(Entity _entity, Tile _tile)
    {
        foreach (var known in lastKnownEnemyTiles.Keys)
            if (!known.Alive())
                lastKnownEnemyTiles.Remove(known);
        lastKnownEnemyTiles[_entity] = _tile;
    }

    /// <summary>None for a place that nobody could search.</summary>
    static Tile? SeenTile(Entity _entity, Tile? _tile) =>
        (_tile.OrNone() ?? _entity.CurrentTile.OrNone()) is { CanBeInvestigated: true } tile ? tile : null;

    public void RemoveEnemy(Entity _enemy)
    {
        if (!lastKnownEnemyTiles.TryGetValue(_enemy, out var tile))
            return;
        if (_enemy.CurrentTile.OrNone() is { } now)
            lastKnownEnemyTiles[_enemy] = tile = now;
        RemoveAlienTile(tile);
    }

    /// <summary>Whoever it remembers there, it forgets.</summary>
    public void RemoveAlienTile(Tile _enemyTile)
    {
        if (lastKnownEnemyTiles.ContainsValue(_enemyTile))
            foreach (var (entity, tile) in lastKnownEnemyTiles.ToArray())
            {
                if (tile == _enemyTile)
                {
                    enemyList.Remove(entity);
                    lastKnownEnemyTiles.Remove(entity);
                }
                if (entity.Alive() && entity.CurrentTile.OrNone() is { } now)
                    investigateTileList.Remove(now);
            }
        onInvestigateTileChanged.Raise();
    }

    /// <summary>It has looked at a tile and forgets it, or is alarmed by what lies there.</summary>
    public void ClearTile(Tile _tile)
    {
        if (_tile == TileToInvestigate)
        {
            investigateTileList.Remove(_tile);
            investigateTileDict.Remove(_tile);
            var bodies = UnitsOn(_tile).FindAll(entity => entity != user && !entity.IsAlive && !entity.isExiled
                && !deadEntitiesInvestigated.Contains(entity));
            deadEntitiesInvestigated.AddRange(bodies);
            if (bodies.Count > 0)
                BecomeAlert();
            else if (investigateTileDict.Count == 0 && alertState != AlertState.Alert)
                BecomeCalm();
        }
        if (_tile == LastAlienTile)
            RemoveAlienTile(_tile);
        onInvestigateTileChanged.Raise();
    }

    /// <summary>It can't get there to look.</summary>
    public void GiveUp(Tile _tile)
    {
        investigateTileList.Remove(_tile);
        investigateTileDict.Remove(_tile);
        RemoveAlienTile(_tile);
    }

    static List<Entity> UnitsOn(Tile _tile) =>
        [.. _tile.gridObject.GetRelativeGridObjectsWithComponentInParent<Entity>().Distinct()];

    /// <summary>Leaves a tile alone on which a friend already stands.</summary>
    public void CheckSpecificTile(Tile? _tileToCheck, bool LOSRequired)
    {
        if (!_tileToCheck.Alive()
            || LOSRequired && user.vision.OrNone()?.lastVisionData?.allVisionTiles.Contains(_tileToCheck) != true)
            return;
        if (HasSearch && UnitsOn(_tileToCheck).Exists(entity => entity.IsAlive && entity.unit.Alive() && IsOnMySide(entity)))
            ClearTile(_tileToCheck);
    }

    bool IsOnMySide(Entity _entity) => _entity.faction == user.faction
        || user.faction == Faction.Mirage && _entity.faction == Faction.Human;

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
            // Who looks around first is done with the tile only afterwards.
            if (!Below<LookAroundEffect>().Alive())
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

    public void ClearAllEnemyTiles()
    {
        (lastKnownEnemyTiles, enemyList) = ([], []);
        onInvestigateTileChanged.Raise();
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
