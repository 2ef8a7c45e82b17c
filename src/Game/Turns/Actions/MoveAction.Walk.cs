namespace Game.Actions;

public sealed partial class MoveAction
{
    /// <summary>One walk. At any wait its unit may die, be stopped or be taken elsewhere.</summary>
    sealed class Walk(MoveAction action, Entity unit)
    {
        // Degrees at a corner where the unit turns slowly while it walks on.
        const float slowCornerFrom = 20, slowCornerTo = 50;

        /// <summary>A human who must turn further than this stops for it.</summary>
        const float sharpCorner = 50;

        /// <summary>Seconds for which the others of a group attack may hold up a step.</summary>
        const float patience = 10;

        /// <summary>In a crowd the tile that it steps aside to may be taken meanwhile.</summary>
        const int triesToMakeRoom = 3;

        readonly AnimatorController?[] figures =
            [unit.AniController, unit.Below<Mirage>().OrNone()?.Below<AnimatorController>(inactive: true)];

        /// <summary>Where the walk has put the unit: when it isn't there, somebody else has moved it.</summary>
        Vector3 place;

        // How much of the present step is done, and how many steps a second it makes.
        float progress, speed;
        int lastAdvance;
        TrackTarget? tracking;
        int trackingEnd;
        bool isCancelled;

        bool IsOver => !unit.IsAlive || !Maths.Nearly(unit.Transform.Position, place);
        bool CanMove =>
            unit.AniController.OrNone() is not { } figure || !figure.HasBool("CanMove") || figure.GetBool("CanMove");

        /// <summary>1 for walking and 2 for running, as the figures know it.</summary>
        float Gait => unit.movement.IsRunning ? 2 : 1;

        public IEnumerator Along(List<PathNode> path)
        {
            place = unit.Transform.Position;
            unit.movement.StepsDone = 0;
            // Whoever comes out of hiding is seen ahead of all steps, however long that takes.
            if (IsInGroup(unit) && GroupAttack.Instance.IsSomeoneComingOut)
                yield return WaitForOthers(() => IsOver || !GroupAttack.Instance.IsSomeoneComingOut && Reactions.Instance.active.Count == 0,
                    patience, $"the hidden to come out ahead of {unit}");
            // Who sets off later goes along with the others, who would else wait until he has caught up.
            unit.movement.StepsDone = Companions.Select(static other => other.movement.StepsDone).DefaultIfEmpty().Max();
            unit.movement.nextNode = path.ElementAtOrDefault(1);
            figures[1].OrNone()?.SetParams();
            unit.movement.cancelMovement.Add(Cancel);
            try
            {
                if (action.rotateBeforeStarting && path.Count > 1)
                    yield return TurnToFirst(path[1]);
                for (var i = 1; i < path.Count && !isCancelled && !IsOver; i++)
                    yield return Step(path[i - 1], path[i], Pathfinding.DefaultDiagonalCost(path[i - 1], path[i]),
                        isLast: i == path.Count - 1, isSlow: i > 1 && IsSlowCorner(path[i - 2], path[i - 1], path[i]));
                yield return MakeRoom(towards: path[0]);
            }
            finally
            {
                unit.movement.cancelMovement.Remove(Cancel);
                unit.movement.IsBetweenTiles = false;
                StopTracking();
                if (action.IsCutOff)
                    Halt();
            }
            SlowDown();
            if (IsReactionDue)
                yield return Reactions.Instance.HandleReactions();
            if (unit.faction == Faction.Alien)
                ChallengeEventManager.LogChallengeEvent(ChallengeEventName.USE_AP, $"{unit.movement.tilesMovedThisTurn.Value + 1}");
        }

        void Cancel() => isCancelled = true;

        /// <summary>Switched off on its way, it must not come back walking on the spot between two tiles.</summary>
        void Halt()
        {
            SetSpeed(0);
            if (!IsOver && unit.CurrentTile.OrNone() is { } tile)
                Put(tile.Transform.Position);
        }

        static bool IsSlowCorner(PathNode before, PathNode corner, PathNode after) =>
            Maths.Angle(corner.Position - before.Position, after.Position - corner.Position)
                is > slowCornerFrom and < slowCornerTo;

        IEnumerator TurnToFirst(PathNode first)
        {
            for (var stuck = 0f; !CanMove && unit.faction == Faction.Alien && !isCancelled; stuck += Time.Step)
            {
                if (stuck > action.maxStuckTime)
                    unit.movement.CancelMovement();
                yield return null;
            }
            yield return Face(first, action.startRotateMethod);
        }

        IEnumerator Face(PathNode node, EntityRotation.RotationMethod method) =>
            BasicAction.Face(unit, method, node.Position - unit.Transform.Position);

        IEnumerator Step(PathNode from, PathNode to, int cost, bool isLast, bool isSlow)
        {
            if (IsCrossed(to, isLast))
            {
                // Else two who meet head-on would wait for each other.
                unit.movement.nextNode = null;
                yield return WaitForOthers(() => IsOver || !IsCrossed(to, isLast), patience, $"the others to let {unit} pass");
            }
            unit.movement.nextNode = to;
            // A door may have been locked since the way was found.
            var isAllowed = to != from && CanEnter(to, isLast, cost) && !Door.IsDoorBlocking(from.gridObject, to.gridObject, unit);
            if (isAllowed)
                GlobalEventsManager.Instance.onEntityBeginMoveTile.Raise(unit, from.tile, to.tile);
            if (IsReactionDue)
            {
                SlowDown();
                yield return Reactions.Instance.HandleReactions();
            }
            // While something reacts to another of the group, the door that this step opens has yet to wait for its turn.
            if (IsInGroup(unit) && from.tile.linkedDoor.OrNone() is { CurrentState: Door.DoorState.Opening })
            {
                SlowDown();
                yield return WaitForOthers(() => IsOver || Reactions.Instance.active.Count == 0 && !IsReactionDue, patience,
                    $"the door before {unit}");
            }
            if (IsOver)
                yield break;
            if (!isAllowed)
            {
                yield return Face(to, EntityRotation.RotationMethod.Snap);
                if (unit.CurrentTile.OrNone() is { } tile)
                    unit.events.checkNextTile.Raise(tile, to.tile);
                // A guard doesn't see who stands right behind a shut door, and would wait before it for good.
                if (unit.faction == Faction.Human)
                    from.tile.linkedDoor.OrNone()?.TryOpenDoor(unit, from.tile, to.tile);
                isCancelled = true;
                yield break;
            }

            var isFree = unit.movement.IsFreeMovement;
            Profile(unit, $"Let's go to {to.Name} (frame:{Time.Frame})");
            yield return Glide(from, to, isSlow);
            if (!IsNext)
                yield return WaitForOthers(() => IsOver || IsNext, patience, $"the others to end their step before {unit}");
            unit.movement.IsBetweenTiles = false;
            if (IsOver)
                yield break;
            unit.UpdateGridObjects();
            if (unit.CurrentTile == to.tile)
                Arrive(from, to, isFree ? 0 : cost);
            if (IsReactionDue)
            {
                SetSpeed(0);
                yield return Reactions.Instance.HandleReactions();
            }
            unit.movement.StepsDone++;
        }

        /// <summary>
        /// A group walks side by side, but its steps end one after the other, with all that comes of each: who sees and hears them, and
        /// in which order, isn't up to the length of frames.
        /// </summary>
        bool IsNext => !IsInGroup(unit) || Reactions.Instance.OrNone() is not { active.Count: > 0 }
            && !Companions.Exists(other => other.movement.nextNode.Alive()
                && (other.movement.StepsDone, other.arrival).CompareTo((unit.movement.StepsDone, unit.arrival)) < 0);

        /// <summary>The others of the group attack who are on their way.</summary>
        List<Entity> Companions => !IsInGroup(unit) ? [] : LifeformManager.Instance.AllEntities.FindAll(other =>
            other.Alive() && other != unit && IsInGroup(other) && other.movement.IsUnderWay);

        static bool IsInGroup(Entity unit) => unit.actions.OrNone() is { IsCarryingOutOrder: true };

        /// <summary>Another unit of the group attack is about to step there, or has yet to leave this walk's last tile.</summary>
        bool IsCrossed(PathNode node, bool isLast) => unit.actions.OrNone() is { HasOrder: true }
            && LifeformManager.Instance.AllEntities.Exists(other => other.Alive() && other != unit
                && other.movement.IsUnderWay && other.actions.OrNone() is { HasOrder: true }
                && (other.movement.nextNode == node || isLast && other.CurrentTile == node.tile));

        bool CanEnter(PathNode node, bool isLast, int cost) =>
            (unit.ap.data.Value >= cost || unit.movement.IsFreeMovement) && MaximumSpeed(unit) > 0
            && !((isLast || unit.faction == Faction.Human) && node.IsObstructedByEntity(unit))
            && !LifeformManager.Instance.AllEntities.Exists(other =>
                other.Alive() && other != unit && other.movement.nextNode == node && other.movement.IsMoving);

        /// <summary>Aliens pass through each other. An alien who is stopped on another's tile steps aside, at no cost.</summary>
        IEnumerator MakeRoom(PathNode towards)
        {
            for (var tries = 0; tries < triesToMakeRoom && !IsOver && IsOnAnothersTile; tries++)
            {
                var here = unit.CurrentTile!.pathNode;
                var free = here.movementConnections
                    .Where(node => EntityMovement.AllowMove(here, node, unit, _fogIsBlocking: false,
                            _goThroughFriendly: false, _goThroughEnemies: false, _limitToAP: null)
                        && CanEnter(node, isLast: true, cost: 0))
                    .MinBy(node => Vector3.Distance(node.Position, towards.Position));
                if (!free.Alive())
                    break;
                isCancelled = false;
                yield return Step(here, free, cost: 0, isLast: true, isSlow: false);
            }
        }

        /// <summary>Another unit rests on the same tile. One that still walks doesn't count: it will go on, or make room itself.</summary>
        bool IsOnAnothersTile => unit.CurrentTile.OrNone() is { } tile && tile.pathNode.IsObstructedByEntity(unit)
            && LifeformManager.Instance.AllEntities.Exists(other => other.Alive() && other.CurrentTile == tile
                && other.movement is { IsObstruction: true, IsUnderWay: false });

        IEnumerator Glide(PathNode from, PathNode to, bool isSlow)
        {
            var (start, end) = (place, to.Position);
            var comesIntoView = unit.turn == TurnManager.TurnType.Human
                && !FogOfWarManager.SwarmerSeeTile(from.tile) && FogOfWarManager.SwarmerSeeTile(to.tile);
            yield return Track(comesIntoView);
            var direction = Maths.Normalise((end - start) with { Y = 0 });
            if (unit.faction == Faction.Human
                && MathF.Abs(EntityRotation.GetAngle(unit.Transform.Forward, direction)) >= sharpCorner)
            {
                StopTracking();
                SlowDown();
                yield return Face(to, action.startRotateMethod);
                yield return Track(comesIntoView);
            }
            // Whoever is stopped before the step stays. Later he ends it: how far he has come in it is up to the length of frames.
            var stays = isCancelled;
            unit.movement.IsBetweenTiles = !stays;
            progress -= MathF.Floor(progress);
            var stuck = 0f;
            while (!IsOver && !stays)
            {
                if (CanMove && direction != Vector3.Zero)
                    unit.Transform.Rotation = Maths.RotateToward(unit.Transform.Rotation, Maths.Look(direction),
                        Time.Step * unit.rotation.rotationSpeed * (isSlow ? 0.5f : 1));
                if (unit.CurrentTile.OrNone() is { } tile)
                    unit.events.checkNextTile.Raise(tile, to.tile);

                Accelerate(Vector3.Distance(start, end));
                // A unit that gives up still comes to the end of its step.
                if (CanMove || isCancelled)
                    Advance();
                else if (Time.Step > 0 && (stuck += Time.RealStep) > action.maxStuckTime)
                    unit.movement.CancelMovement();
                Put(Vector3.Lerp(start, end, MathF.Min(progress, 1)));
                if (progress >= 1)
                    break;
                yield return null;
            }
            // What it sees from there is up to where it looks.
            if (!IsOver && !stays && direction != Vector3.Zero)
                unit.Transform.LookAlong(direction);
            StopTracking();
        }

        void Accelerate(float distance)
        {
            foreach (var figure in figures)
                figure.OrNone()?.SetDampedFloat(action.moveSpeedParam, Gait,
                    unit.animationConfig.OrNone()?.aniAcceleration ?? 1);
            speed = Maths.MoveToward(speed, MaximumSpeed(unit) / distance, Time.Step * 4 * Gait);
        }

        /// <summary>Once a frame, also when a step ends in it and the next one begins.</summary>
        void Advance()
        {
            if (lastAdvance != Time.Frame)
                progress += Time.Step * speed;
            lastAdvance = Time.Frame;
        }

        void Put(Vector3 at) => unit.Transform.Position = place = at;

        void Arrive(PathNode from, PathNode to, int cost)
        {
            if (Pathfinding.IsDiagonal(from, to))
                unit.movement.Diagonals++;
            unit.ap.data.Subtract(cost);
            unit.vision.OrNone()?.ForceUpdateVision();
            EntityVision.UpdateAllVision(other => other != unit
                && other.vision.OrNone()?.lastVisionData?.allVisionTiles
                    .Exists(seen => seen == from.tile || seen == to.tile) == true);
            unit.movement.tilesMovedThisTurn.Add(1);
            GlobalEventsManager.Instance.onEntityReachedTile.Raise(unit, from.tile, to.tile);
            unit.events.onReachTile.Raise(from.tile, to.tile);
        }

        void SlowDown()
        {
            speed = 0;
            foreach (var figure in figures)
                figure.OrNone()?.SetDampedFloat(action.moveSpeedParam, 0,
                    unit.animationConfig.OrNone()?.aniDecceleration ?? 1);
        }

        void SetSpeed(float value)
        {
            foreach (var figure in figures)
                figure.OrNone()?.SetFloat(action.moveSpeedParam, value);
        }

        IEnumerator Track(bool force)
        {
            tracking = action.BeginTracking(unit.Transform);
            if (tracking != null && force)
                tracking.forceTracking = true;
            // Between two steps the camera is with the unit already.
            if (trackingEnd != Time.Frame)
                yield return action.WaitForCamera(tracking);
        }

        void StopTracking()
        {
            if (tracking == null)
                return;
            EndTracking(tracking);
            tracking = null;
            trackingEnd = Time.Frame;
        }
    }
}
