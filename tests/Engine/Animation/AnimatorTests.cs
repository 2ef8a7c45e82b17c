public sealed class AnimatorTests
{
    const string Machine = """
        parameters: { Speed: Float, Calm: { Bool: true }, Hurt: Trigger, Die: Bool }
        layers:
          Base:
            states:
              Idle: { clip: clips/Idle, behaviours: [Note], next: { Walk: [Speed > 0.1, Calm] } }
              Walk: { clip: clips/Walk, speedBy: Speed, next: { Idle: Speed < 0.1 } }
              Hurt: { clip: clips/Hurt, behaviours: [Note], next: { Idle: } }
              Die: { clip: clips/Hurt }
            any: { Die: { when: Die, over: 0 }, Hurt: { when: Hurt, over: 0 } }
          Arms: { weight: 0, states: { Wave: { clip: clips/Wave } } }
        """;

    static TestContent Content() => new(
        ("animators/Guard", Machine),
        ("clips/Idle", "at: [0, 1]\nloop: true\nmove: { Leg: [0, 0] }"),
        ("clips/Walk", "at: [0, 1]\nloop: true\nstride: 2\nmove: { Leg: [1, 1] }\nevents: [{ at: 0, call: Hear, text: left }, { at: 0.5, call: Hear, text: right }]"),
        ("clips/Hurt", "at: [0, 0.5]\nmove: { Leg: [2, 2] }\nevents: [{ at: 0.5, call: Hear, text: end }]"),
        ("clips/Wave", "at: [0, 1]\nmove: { Arm: [4, 4] }"));

    public sealed class Ear : Component
    {
        public readonly List<string> Heard = [];

        void Hear(string text) => Heard.Add(text);
    }

    public sealed class Note : StateBehaviour
    {
        protected internal override void OnEnter(Animator animator, string state) => animator.Get<Ear>()!.Heard.Add($"+{state}");
        protected internal override void OnExit(Animator animator, string state) => animator.Get<Ear>()!.Heard.Add($"-{state}");
    }

    static (Animator, Ear, Transform Leg, Transform Arm) Guard()
    {
        var guard = new SceneObject("Guard");
        var leg = new SceneObject("Leg", guard).Transform;
        leg.LocalPosition = new(0, 5, 0);
        var arm = new SceneObject("Arm", guard).Transform;
        var ear = guard.Add<Ear>();
        var animator = guard.Add<Animator>();
        animator.Machine = Engine.Content.Get<StateMachine>("animators/Guard");
        return (animator, ear, leg, arm);
    }

    [Fact]
    public void States_follow_the_parameters_and_joints_move_from_their_rest()
    {
        using var content = Content();
        using var run = new TestRun();
        var (animator, _, leg, arm) = Guard();
        run.Frames(2);
        Assert.Equal(("Idle", 5f), (animator.StateOf().Name, leg.LocalPosition.Y));
        animator.SetFloat("Speed", 2);
        animator.SetBool("Calm", false);
        animator.SetInt("Speed", 0);
        run.Frames(2);
        Assert.Equal("Idle", animator.StateOf().Name);
        animator.SetBool("Calm", true);
        run.Seconds(0.08f);
        Assert.Equal("Walk", animator.StateOf().Name);
        Assert.InRange(leg.LocalPosition.Y, 5.1f, 5.9f);
        run.Seconds(0.2f);
        Assert.Equal(6, leg.LocalPosition.Y, 0.001f);
        animator.SetWeight(animator.LayerIndex("Arms"), 0.5f);
        run.Frames(1);
        Assert.Equal((6f, 2f), (leg.LocalPosition.Y, arm.LocalPosition.Y));
        Assert.Empty(Engine.Content.Problems);
    }

    [Fact]
    public void A_trigger_is_taken_once_and_a_state_without_conditions_is_left_at_its_end()
    {
        using var content = Content();
        using var run = new TestRun();
        var (animator, ear, _, _) = Guard();
        animator.SetTrigger("Hurt");
        run.Frames(2);
        Assert.Equal("Hurt", animator.StateOf().Name);
        Assert.False(animator.GetTrigger("Hurt"));
        run.Seconds(1);
        Assert.Equal("+Idle -Idle +Hurt end -Hurt +Idle", string.Join(' ', ear.Heard));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(50)]
    public void Clip_events_come_in_order_and_none_is_skipped_at_any_speed_of_the_game(float scale)
    {
        using var content = Content();
        using var run = new TestRun();
        var (animator, ear, _, _) = Guard();
        animator.SetFloat("Speed", 2);
        run.Frames(1);
        ear.Heard.Clear();
        Time.Scale = scale;
        run.Seconds(10.2f / scale);
        Assert.InRange(ear.Heard.Count, 20, 22);
        Assert.All(ear.Heard.Chunk(2).Where(pair => pair.Length == 2), pair => Assert.Equal(["left", "right"], pair));
    }

    [Fact]
    public void What_plays_can_be_read_and_put_back()
    {
        using var content = Content();
        using var run = new TestRun();
        var (animator, _, _, _) = Guard();
        animator.SetFloat("Speed", 1);
        run.Seconds(0.5f);
        var saved = animator.StateOf();
        var (other, _, _, _) = Guard();
        other.Play(saved.Hash, 0, saved.NormalisedTime);
        Assert.Equal(saved, other.StateOf());
        other.PlayAt("Hurt", 0, 1000000);
        other.Play("Nowhere");
        Assert.Equal("Hurt", other.StateOf().Name);
    }

    [Theory]
    [InlineData("Idle: { clip: clips/Idel }", "no Clip 'clips/Idel'; nearest: clips/Idle")]
    [InlineData("Idle: { next: { Wlak: Speed > 1 } }", "no state 'Wlak'; nearest: Walk")]
    [InlineData("Idle: { next: { Walk: Sped > 1 } }", "no parameter 'Sped'; nearest: Speed")]
    [InlineData("Idle: { next: { Walk: Speed >> 1 } }", "'Speed >> 1' is no condition")]
    [InlineData("Idle: { behaviours: [Nota] }", "no state behaviour 'Nota'; nearest: Note")]
    public void A_mistake_in_a_machine_is_told(string state, string message)
    {
        using var content = new TestContent(
            ("animators/Wrong", $"parameters: {{ Speed: Float }}\nlayers:\n  Base:\n    states:\n      {state}\n      Walk:"),
            ("clips/Idle", "at: [0]\nmove: { Leg: [0] }"));
        Engine.Content.Get<StateMachine>("animators/Wrong");
        Assert.Contains(message, Assert.Single(Engine.Content.Problems));
    }
}
