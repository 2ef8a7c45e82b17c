/*
 * Keeps a one-point route that CreatePath builds and gives to the waves' living units, and whose
 * point UpdatePath then moves, doing nothing while there is no route.
 */
using ZORV_HORDE.Environment;

namespace ZORV_HORDE.Waves;

// For levels that send all waves after the player, on a route of one point.
public sealed partial class WaveManager
{
    PatrolRoute? FollowingRoute => _playerFollowingRouteObject.OrNone()?.Get<PatrolRoute>();

    public void CreatePath()
    {
        if (!_playerFollowingRouteObject.Alive() && playerRoutePrefab.Alive())
        {
            _playerFollowingRouteObject = InstantiateWrapper.Instantiate(playerRoutePrefab.Object, Vector3.Zero, Quaternion.Identity);
            _playerFollowingRouteObject.Reset(Object);
        }
        if (FollowingRoute.OrNone() is not { } route)
            return;
        // Init comes first because it fills an empty list from the object's children; cutting
        // before that would leave no point to move.
        route.Init();
        (route.patrolType, route.route) = (PatrolRoute.PatrolType.BounceBack, [.. route.route.Take(1)]);
        foreach (var unit in spawnedWaves.SelectMany(wave => wave.spawnedEnts.Living()))
            if (unit.unit.Alive())
                unit.unit.patrolRoute = route;
    }

    public void UpdatePath(Transform player) => FollowingRoute.OrNone()?.MoveFirstPoint(player);
}
