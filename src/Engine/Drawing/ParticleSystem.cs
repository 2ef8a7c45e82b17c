namespace Engine;

/// <summary>Sparks, smoke, drops: many small things that are seen and forgotten. They leave along the forward axis.</summary>
public sealed class ParticleSystem : Renderer
{
    internal struct Particle
    {
        public Vector3 Position, Speed;
        public float Age, Life, Turn;
    }

    // Not the battle's own chance: what is only seen must not change what happens.
    readonly Random random = new(Whim.Below(int.MaxValue));
    Particle[] particles = [];
    float due, played;

    /// <summary>The picture of each particle.</summary>
    public Sprite? Sprite;

    /// <summary>How many particles come in a second.</summary>
    public float Rate = 20;

    /// <summary>How many particles come at once when it starts.</summary>
    public int Burst;

    /// <summary>Seconds until no more particles come; 0 for never.</summary>
    public float Length;

    /// <summary>Seconds that each particle lasts.</summary>
    public float Life = 1;

    /// <summary>How fast each particle is at first, in metres a second.</summary>
    public float Speed = 1;

    /// <summary>Degrees that they may leave the forward axis.</summary>
    public float Spread = 20;

    /// <summary>Each comes from anywhere in a box of this size, along the axes of the world.</summary>
    public Vector3 Box;

    /// <summary>Each is drawn out along the way that it flies in so many seconds: a spark, not a speck.</summary>
    public float Streak;

    /// <summary>Metres a second that each gains in a second: smoke rises, sparks fall.</summary>
    public float Rise;

    /// <summary>How much of its speed each loses in a second.</summary>
    public float Drag;

    /// <summary>How wide each particle is when it comes and when it goes, in metres.</summary>
    public float FirstSize = 0.1f, LastSize = 0.1f;

    /// <summary>The colour of each particle when it comes and when it goes.</summary>
    public Colour FirstColour = Colour.White, LastColour = Colour.White with { A = 0 };

    /// <summary>Adds its light to what is behind, as fire does.</summary>
    public bool Glows;

    /// <summary>Begins whenever it is switched on.</summary>
    public bool PlaysAtStart = true;

    /// <summary>Its object is destroyed when it has stopped and the last one has faded.</summary>
    public bool DestroysAtEnd;

    /// <summary>New particles come; off lets none come while it plays on.</summary>
    public bool Emits = true;

    public bool Playing { get; private set; }

    internal ReadOnlySpan<Particle> Particles => particles.AsSpan(0, Count);
    internal int Count { get; private set; }

    private protected override Bounds? LocalBounds =>
        Playing || Count > 0 ? new Bounds(Vector3.Zero, Vector3.Zero).Grown(Reach) : null;

    float Reach => (Speed + MathF.Abs(Rise) * Life) * Life + MathF.Max(FirstSize, LastSize) + Box.Length() / 2;

    public void Play()
    {
        if (Playing)
            return;
        Playing = true;
        played = due = 0;
        Emit(Burst);
    }

    /// <summary>Lets no more particles come; those in the air stay until they fade.</summary>
    public void Stop() => Playing = false;

    /// <summary>Removes the particles in the air at once; more may come.</summary>
    public void Clear() => Count = 0;

    protected internal override void OnEnable()
    {
        if (PlaysAtStart)
            Play();
    }

    protected internal override void OnDisable() => Clear();

    protected internal override void OnStep()
    {
        Age(Time.Step);
        if (DestroysAtEnd && played > 0 && !Playing && Count == 0)
            Object.Destroy();
        if (!Playing)
            return;
        played += Time.Step;
        due += Rate * Time.Step;
        Emit((int)due);
        due -= (int)due;
        if (Length > 0 && played >= Length)
            Stop();
    }

    void Age(float step)
    {
        for (var i = 0; i < Count; i++)
        {
            ref var particle = ref particles[i];
            particle.Age += step;
            particle.Speed = particle.Speed * MathF.Max(0, 1 - Drag * step) + new Vector3(0, Rise * step, 0);
            particle.Position += particle.Speed * step;
            if (particle.Age >= particle.Life)
                particles[i--] = particles[--Count];
        }
    }

    void Emit(int count)
    {
        if (!Emits)
            return;
        if (Count + count > particles.Length)
            Array.Resize(ref particles, Math.Max(Count + count, particles.Length * 2));
        while (count-- > 0)
        {
            var aside = Quaternion.CreateFromYawPitchRoll(Within(Spread), Within(Spread), 0);
            particles[Count++] = new()
            {
                Position = Transform.Position + Box * new Vector3(Aside(), Aside(), Aside()) / 2,
                Speed = Vector3.Transform(Vector3.UnitZ, Transform.Rotation * aside) * Speed * (0.7f + 0.6f * random.NextSingle()),
                Life = Life * (0.7f + 0.6f * random.NextSingle()),
                Turn = random.NextSingle() * MathF.Tau,
            };
        }
    }

    float Within(float degrees) => Aside() * degrees / Maths.DegreesPerRadian;
    float Aside() => random.NextSingle() * 2 - 1;
}
