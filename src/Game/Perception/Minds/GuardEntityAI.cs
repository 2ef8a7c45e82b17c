namespace Game.Abilities;

/// <summary>An armed human: shoots whom he can reach, chases whom he can't, and throws when he won't chase.</summary>
public class GuardEntityAI : FighterAI
{
    // What a place to throw at is worth.
    const float perSeenEnemy = 5, perUnseenEnemy = 0.5f, forDirectHit = 0.1f, forPlaceInSight = 0.5f;
    const float whenNear = 3, whenFar = 0.5f;

    // In tiles.
    const float near = 1, far = 4;

    protected override IEnumerator AlertTurn() =>
        AttackOr(() => Pursue(mayChase: Self.HasAA, standOff: () => AttemptFlashbang(GetFlashBangTile())));

    protected override float Score(Tile tile, List<SceneObject> caught)
    {
        var score = 0f;
        foreach (var thing in caught)
            if (Grid.Instance.GetGridObject<Tile>(thing.Transform.Position).OrNone() is { } place
                && EnemyOn(place).OrNone() is { } enemy)
                score += (Sees(enemy) ? perSeenEnemy : perUnseenEnemy) + (place == tile ? forDirectHit : 0);
        score += float.Lerp(whenNear, whenFar, Math.Clamp((DistanceTo(tile) - near) / (far - near), 0, 1));
        return Sees(tile) ? score + forPlaceInSight : score;
    }
}
