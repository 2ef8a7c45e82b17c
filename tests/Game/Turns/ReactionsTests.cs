using By = OverwritePriority;

public sealed class ReactionsTests
{
    static Reactions Reactions => Reactions.Instance;

    [Theory]
    [InlineData(By.Sound, By.Hit, "second")]
    [InlineData(By.Hit, By.Sound, "first")]
    [InlineData(By.Sight, By.Sight, "first")]
    [InlineData(By.None, By.Hit, "first, second")]
    [InlineData(By.Hit, By.None, "first, second")]
    public void A_unit_drops_what_it_was_about_to_do_only_for_something_stronger(
        By first, By second, string kept)
    {
        using var battle = new Battle();
        var guard = battle.Human("Guard");
        Reactions.AddReaction(battle.Reaction(guard, "first", overwrites: first));
        battle.Frames(1);
        Reactions.AddReaction(battle.Reaction(guard, "second", overwrites: second));
        Assert.Equal(kept, string.Join(", ", Reactions.queue.Select(reaction => reaction.name)));
    }

    [Fact]
    public void One_event_may_bring_a_unit_several_reactions_and_others_protect_the_weaker_ones()
    {
        using var battle = new Battle();
        var (guard, other) = (battle.Human("Guard"), battle.Human("Other"));
        Reactions.AddReaction(battle.Reaction(guard, "turn", overwrites: By.Sound));
        Reactions.AddReaction(battle.Reaction(guard, "shout", overwrites: By.Sound));
        Reactions.AddReaction(battle.Reaction(other, "duck", overwrites: By.Sound));
        Reactions.AddReaction(battle.Reaction(guard, "shoot", overwrites: By.Hit));
        Assert.Equal(4, Reactions.queue.Count);

        Reactions.RemoveEntityReactions(guard);
        Assert.Equal("duck", Assert.Single(Reactions.queue).name);
    }

    [Fact]
    public void The_urgent_come_first_then_who_reacted_last_then_the_nearest()
    {
        using var battle = new Battle();
        var (near, far, last) = (battle.Human("Near"), battle.Human("Far"), battle.Human("Last"));
        far.Transform.Position = new(5, 0, 0);
        Reactions.AddReaction(battle.Reaction(last, "before"));
        Reactions.Run(Reactions.HandleReactions());
        battle.Seconds(0.2f);

        Add(far, "far");
        Add(near, "near");
        Add(far, "far again");
        Add(last, "last, later", secondary: 2);
        Add(last, "last", secondary: 1);
        Add(far, "urgent", primary: -1);

        Assert.Equal(["urgent", "last", "last, later", "near", "far", "far again"],
            Reactions.queue.Select(reaction => reaction.name));

        void Add(Entity owner, string name, int primary = 0, int secondary = 0)
        {
            var reaction = battle.Reaction(owner, name, primary);
            (reaction.secondaryPriority, reaction.sourcePoint) = (secondary, Vector3.Zero);
            Reactions.AddReaction(reaction);
        }
    }

    [Fact]
    public void Something_urgent_interrupts_a_reaction_at_its_next_safe_point()
    {
        using var battle = new Battle();
        var (guard, door) = (battle.Human("Guard"), battle.Human("Door"));
        var walk = battle.Reaction(guard, "walk");
        walk.reaction = Walk;
        Reactions.AddReaction(walk);
        Reactions.Run(Reactions.HandleReactions());
        Reactions.AddReaction(battle.Reaction(guard, "look"));
        Reactions.AddReaction(battle.Reaction(door, "open", -500));
        battle.Seconds(1);

        Assert.Equal(["step", "open", "open done", "step", "look", "look done"], battle.Heard);
        Assert.False(Reactions.IsReacting);

        IEnumerator Walk(Reaction _)
        {
            for (var i = 0; i < 2; i++)
            {
                battle.Heard.Add("step");
                yield return Wait.Seconds(0.1f);
                if (Reactions.ShouldHandleReactions)
                    yield return Reactions.HandleReactions();
            }
        }
    }

    [Fact]
    public void Who_let_others_react_may_go_before_they_have_ended()
    {
        using var battle = new Battle();
        var (walker, guard) = (battle.Alien("Walker"), battle.Human("Guard"));
        Reactions.AddReaction(battle.Reaction(guard, "strike"));
        Reactions.AddReaction(battle.Reaction(guard, "strike again"));
        walker.Run(Reactions.HandleReactions());
        walker.Object.DestroyNow();
        battle.Seconds(0.3f);

        Assert.Equal(["strike", "strike done", "strike again", "strike again done"], battle.Heard);
        Assert.False(Reactions.IsReacting);
    }

    /// <summary>Each of these once kept a battle busy for ever.</summary>
    [Theory]
    [InlineData("owner goes")]
    [InlineData("steps fail")]
    [InlineData("start fails")]
    [InlineData("nested steps fail")]
    public void A_reaction_that_cannot_end_lets_the_next_one_run(string trouble)
    {
        using var battle = new Battle();
        var (guard, other) = (battle.Human("Guard"), battle.Human("Other"));
        Reactions.AddReaction(new()
        {
            owner = guard,
            reactionStart = () => FailIf("start fails"),
            reaction = _ => Steps(),
            isReactionFinished = () => trouble != "owner goes",
        });
        Reactions.AddReaction(battle.Reaction(other, "duck"));
        var handling = Reactions.Run(Reactions.HandleReactions());
        if (trouble == "owner goes")
            guard.Object.DestroyNow();
        battle.Until(() => handling.IsDone, seconds: 1);

        Assert.Equal(["duck", "duck done"], battle.Heard);
        Assert.Empty(Reactions.active);
        Assert.Equal(trouble == "owner goes" ? 0 : 1, battle.TakeErrors().Count);

        IEnumerator Steps()
        {
            yield return null;
            FailIf("steps fail");
            yield return Nested();
        }

        IEnumerator Nested()
        {
            yield return null;
            FailIf("nested steps fail");
        }

        void FailIf(string when)
        {
            if (trouble == when)
                throw new InvalidOperationException(when);
        }
    }
}
