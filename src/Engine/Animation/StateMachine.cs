namespace Engine;

public enum ParameterKind { Float, Int, Bool, Trigger }

/// <summary>
/// Which clips a model plays and when it changes from one to another: read from content, shared by all models of a kind.
/// </summary>
public sealed class StateMachine : IAsset<StateMachine>
{
    static string IAsset<StateMachine>.Folder => "animators";

    StateMachine(IReadOnlyList<Parameter> parameters, IReadOnlyList<Layer> layers) => (Parameters, Layers) = (parameters, layers);

    internal IReadOnlyList<Parameter> Parameters { get; }
    internal IReadOnlyList<Layer> Layers { get; }

    /// <summary>A stable number for a name: saves keep it.</summary>
    public static int Hash(string name)
    {
        // FNV-1a over UTF-16, the same at every start and on every machine.
        var hash = 2166136261u;
        foreach (var letter in name)
            hash = (hash ^ letter) * 16777619;
        return (int)hash;
    }

    static StateMachine IAsset<StateMachine>.Read(Node file)
    {
        var parameters = file["parameters"].Entries.Select(entry => Parameter.Read(entry.Key, entry.Value)).ToList();
        return new StateMachine(parameters, [.. file["layers"].Entries.Select(entry => Layer.Read(entry.Key, entry.Value, parameters))]);
    }

    /// <summary>What the game tells the model. All kinds are kept as a float.</summary>
    internal sealed record Parameter(string Name, ParameterKind Kind, float Start)
    {
        /// <summary>"AlertState: Int", or with its first value, "AlertState: { Int: 1 }".</summary>
        public static Parameter Read(string name, Node node)
        {
            if (!node.IsMap)
                return new Parameter(name, node.Enum<ParameterKind>(), 0);
            var (kind, value) = node.Entries[0];
            if (!Enum.TryParse(kind, out ParameterKind known))
                node.Unknown("kind of parameter", kind, Enum.GetNames<ParameterKind>());
            return new Parameter(name, known, known is ParameterKind.Float or ParameterKind.Int ? value.Float(0) : value.Bool(false) ? 1 : 0);
        }
    }

    /// <summary>States of which one plays at a time. A later layer covers what earlier ones say of the same joints.</summary>
    internal sealed record Layer(string Name, float Weight, IReadOnlyList<State> States, List<Transition> FromAny)
    {
        public static Layer Read(string name, Node node, IReadOnlyList<Parameter> parameters)
        {
            var names = node["states"].Entries.Select(entry => entry.Key).ToList();
            List<State> states = [.. node["states"].Entries.Select(entry => State.Read(entry.Key, entry.Value, names, parameters))];
            foreach (var (_, group) in node["groups"].Entries)
                Gather(group, states);
            return new Layer(name, node["weight"].Float(1), states, Transition.ReadAll(node["any"], names, parameters));
        }

        /// <summary>"Search: { states: [LookAround, Turn], behaviours: [...] }": these go with each state, and with the whole.</summary>
        static void Gather(Node group, List<State> states)
        {
            var behaviours = StateBehaviour.ReadAll(group);
            foreach (var member in group["states"].Items)
                if (states.Find(state => state.Name == member.Text()) is { } state)
                {
                    state.Behaviours.AddRange(behaviours);
                    state.GroupBehaviours.AddRange(behaviours);
                }
                else
                    member.Unknown("state", member.Text(), states.Select(other => other.Name));
        }

        public int Find(string state) => Index(other => other.Name == state);

        public int Find(int hash) => Index(state => state.Hash == hash);

        int Index(Predicate<State> test)
        {
            for (var i = 0; i < States.Count; i++)
                if (test(States[i]))
                    return i;
            return -1;
        }
    }

    /// <summary>One clip, or several between which a parameter blends: { 0: Idle, 1: Walk, 3: Run }.</summary>
    internal sealed record State(string Name, IReadOnlyList<Blend> Clips, int BlendBy, float Speed, int SpeedBy,
        List<StateBehaviour> Behaviours, List<Transition> Next)
    {
        public int Hash { get; } = StateMachine.Hash(Name);

        /// <summary>The state's behaviours that it shares with the other states of a group.</summary>
        public List<StateBehaviour> GroupBehaviours { get; } = [];

        public static State Read(string name, Node node, IReadOnlyList<string> states, IReadOnlyList<Parameter> parameters)
        {
            var blends = node["clips"];
            return new State(name,
                blends.Exists
                    ? [.. blends.Entries.Select(entry => new Blend(At(entry.Key, entry.Value), Clip(entry.Value))).Where(blend => blend.Clip is not null).OrderBy(blend => blend.At)]
                    : Clip(node["clip"]) is { } clip ? [new Blend(0, clip)] : [],
                Find(node["by"], parameters), node["speed"].Float(1), Find(node["speedBy"], parameters),
                StateBehaviour.ReadAll(node),
                Transition.ReadAll(node["next"], states, parameters));
        }

        /// <summary>The two clips that a blend lies between, and how far it is toward the second.</summary>
        public (Clip? Low, Clip? High, float Share) Between(ReadOnlySpan<float> values)
        {
            if (Clips.Count == 0)
                return default;
            var at = BlendBy >= 0 ? values[BlendBy] : Clips[0].At;
            var next = 0;
            while (next < Clips.Count && Clips[next].At <= at)
                next++;
            if (next == 0 || next == Clips.Count)
                return (Clips[Math.Max(next - 1, 0)].Clip, null, 0);
            return (Clips[next - 1].Clip, Clips[next].Clip, (at - Clips[next - 1].At) / (Clips[next].At - Clips[next - 1].At));
        }

        /// <summary>The clip whose events count: the one that shows most.</summary>
        public Clip? Main(ReadOnlySpan<float> values)
        {
            var (low, high, share) = Between(values);
            return share > 0.5f ? high : low;
        }

        public float LengthAt(ReadOnlySpan<float> values)
        {
            var (low, high, share) = Between(values);
            return low is null ? 0 : high is null ? low.Length : low.Length + (high.Length - low.Length) * share;
        }

        /// <summary>Rounds of the clip in a second. A walk goes by its stride, so that feet stay where they touch the floor.</summary>
        public float Rate(ReadOnlySpan<float> values, float length)
        {
            var speed = SpeedBy >= 0 ? values[SpeedBy] * Speed : Speed;
            var stride = SpeedBy >= 0 && Main(values) is { } main ? main.Stride : 0;
            return stride > 0 ? speed / stride : length > 0 ? speed / length : 0;
        }

        static float At(string key, Node value)
        {
            if (float.TryParse(key, out var at))
                return at;
            value.KeyPlace.Problem($"a clip stands at a number, not at '{key}'");
            return 0;
        }

        static Clip? Clip(Node node) => node.Exists ? (Clip?)Content.Get(typeof(Clip), node) : null;

        static int Find(Node node, IReadOnlyList<Parameter> parameters)
        {
            if (!node.Exists)
                return -1;
            var name = node.Text();
            for (var i = 0; i < parameters.Count; i++)
                if (parameters[i].Name == name)
                    return i;
            node.Unknown("parameter", name, parameters.Select(parameter => parameter.Name));
            return -1;
        }
    }

    internal readonly record struct Blend(float At, Clip? Clip);

    /// <summary>A way to another state: taken when all conditions hold and so much of the clip has played.</summary>
    internal sealed record Transition(int To, List<Condition> When, float After, float Over)
    {
        /// <summary>"Walk: MoveSpeed > 0.1", or "Walk: { when: [...], after: 1, over: 0.2 }"; nothing means at the clip's end.</summary>
        public static List<Transition> ReadAll(Node node, IReadOnlyList<string> states, IReadOnlyList<Parameter> parameters)
        {
            var all = new List<Transition>();
            foreach (var (name, way) in node.Entries)
            {
                var to = states.ToList().IndexOf(name);
                if (to < 0)
                {
                    way.KeyPlace.Unknown("state", name, states);
                    continue;
                }
                var when = way.IsMap ? way["when"] : way;
                List<Condition> conditions = [.. (when.IsList ? when.Items : when.Exists ? [when] : []).Select(item => Condition.Read(item, parameters))];
                var after = way.IsMap ? way["after"].Float(conditions.Count == 0 ? 1 : 0) : way.Exists ? 0 : 1;
                all.Add(new Transition(to, conditions, after, way.IsMap ? way["over"].Float(0.15f) : 0.15f));
            }
            return all;
        }

        public bool Holds(ReadOnlySpan<float> values)
        {
            foreach (var condition in When)
                if (!condition.Holds(values))
                    return false;
            return true;
        }

        public bool HasTrigger(Animator animator)
        {
            foreach (var condition in When)
                if (animator.IsTrigger(condition.Parameter))
                    return true;
            return false;
        }
    }

    /// <summary>"Die", "not Turning", "MoveSpeed > 0.1", "AlertState = 4".</summary>
    internal readonly record struct Condition(int Parameter, char Test, float Value)
    {
        static readonly string[] tests = [">", "<", "=", "!="];

        public static Condition Read(Node node, IReadOnlyList<Parameter> parameters)
        {
            var words = node.Text().Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var (name, test, value) = words switch
            {
                [var only] => (only, '!', 0f),
                ["not", var only] => (only, '=', 0f),
                [var first, var sign, var number] when tests.Contains(sign) && float.TryParse(number, out var to) => (first, sign[0], to),
                _ => ("", ' ', 0f),
            };
            if (name == "")
                node.Problem($"'{node.Text()}' is no condition; write 'Die', 'not Turning', 'MoveSpeed > 0.1' or 'AlertState = 4'");
            for (var i = 0; i < parameters.Count; i++)
                if (parameters[i].Name == name)
                    return new Condition(i, test, value);
            if (name != "")
                node.Unknown("parameter", name, parameters.Select(parameter => parameter.Name));
            return new Condition(-1, test, value);
        }

        public bool Holds(ReadOnlySpan<float> values) => Parameter >= 0 && Test switch
        {
            '>' => values[Parameter] > Value,
            '<' => values[Parameter] < Value,
            '=' => values[Parameter] == Value,
            _ => values[Parameter] != Value,
        };
    }
}
