using System.Collections.Concurrent;
using System.Linq.Expressions;
using TwinMap = System.Collections.Generic.Dictionary<Engine.EngineObject, Engine.EngineObject>;

namespace Engine;

/// <summary>What content can set on a class, found once; how to make one, and how to copy its data.</summary>
sealed class TypePlan
{
    static readonly ConcurrentDictionary<Type, TypePlan> plans = [];

    readonly Dictionary<string, DataMember> byName = [];
    readonly Type type;
    readonly Lazy<Copier> copy;

    delegate object Copier(object from, object to, TwinMap twins);

    TypePlan(Type type)
    {
        this.type = type;
        Members = DataMember.AllOf(type);
        foreach (var member in Members)
            byName[member.Name] = member;
        // Most classes are read a few times and copied never: what has to be compiled waits for its first use.
        copy = new(CompileCopy);
    }

    public IReadOnlyList<DataMember> Members { get; }
    public IEnumerable<string> Names => byName.Keys;

    public static TypePlan Of(Type type) => plans.GetOrAdd(type, static type => new TypePlan(type));

    public DataMember? Find(string name) => byName.GetValueOrDefault(name);

    public object Create() => Activator.CreateInstance(type, nonPublic: true)!;

    /// <summary>Copies what content can set. The answer is the target, or for a struct its new value.</summary>
    public object Copy(object from, object to, TwinMap twins) => copy.Value(from, to, twins);

    Copier CompileCopy()
    {
        var (from, to) = (Expression.Parameter(typeof(object)), Expression.Parameter(typeof(object)));
        var twins = Expression.Parameter(typeof(TwinMap));
        var (source, target) = (Expression.Variable(type), Expression.Variable(type));
        var steps = new List<Expression>
        {
            Expression.Assign(source, Expression.Convert(from, type)),
            Expression.Assign(target, Expression.Convert(to, type)),
        };
        foreach (var member in Members)
        {
            Expression theirs = Access(source, member), ours = Access(target, member);
            var value = member.Kind is DataKind.Plain or DataKind.Asset
                ? theirs
                : Expression.Call(typeof(Twins), nameof(Twins.Of), [member.Type], theirs, ours, twins);
            steps.Add(member.CanBeReplaced ? Expression.Assign(ours, value) : value);
        }
        steps.Add(Expression.Convert(target, typeof(object)));
        return Expression.Lambda<Copier>(Expression.Block([source, target], steps), from, to, twins).Compile();
    }

    static MemberExpression Access(Expression owner, DataMember member) =>
        // A base class's private member is found on the base class only; a converted struct would be another one.
        Expression.MakeMemberAccess(
            owner.Type.IsValueType ? owner : Expression.Convert(owner, member.Info.DeclaringType!), member.Info);
}
