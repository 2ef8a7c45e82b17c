/*
 * Reports tests for null on types that derive from Engine.EngineObject, and suggests what to write
 * instead. Each operation of a registered kind gets a Look of its own: AtOperator handles ?., ??,
 * ??=, == and !=, and AtPattern handles patterns. Both ask IsEngineObject about the type and
 * IsAsked whether OrNone has been called already, and end in Report. Looks keep nothing between
 * them, so they can run at the same time.
 */
using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Engine.Analyzers;

/// <summary>
/// The language's own tests for null take a destroyed engine object for a living one.
/// They are errors on engine objects, except directly after <c>OrNone()</c>.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class LifeAnalyzer : DiagnosticAnalyzer
{
    static readonly DiagnosticDescriptor Rule = new("ALIVE", "Ask engine objects whether they are alive",
        "'{0}' takes a destroyed {1} for a living one: write {2}", "Engine", DiagnosticSeverity.Error, true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterCompilationStartAction(start =>
        {
            // A compilation that doesn't know the engine has nothing to judge, so nothing is
            // registered for it.
            if (start.Compilation.GetTypeByMetadataName("Engine.EngineObject") is not { } root)
                return;
            start.RegisterOperationAction(c => new Look(c, root).AtOperator(), OperationKind.ConditionalAccess,
                OperationKind.Coalesce, OperationKind.CoalesceAssignment, OperationKind.Binary);
            start.RegisterOperationAction(c => new Look(c, root).AtPattern(), OperationKind.ConstantPattern,
                OperationKind.RecursivePattern, OperationKind.DeclarationPattern);
        });
    }

    /// <summary>One look at one place in the code.</summary>
    readonly struct Look(OperationAnalysisContext context, INamedTypeSymbol root)
    {
        public void AtOperator()
        {
            switch (context.Operation)
            {
                case IConditionalAccessOperation access:
                    Judge(access.Operation, "?.", "{0}.OrNone()?.");
                    break;
                case ICoalesceOperation coalesce:
                    Judge(coalesce.Value, "??", "{0}.OrNone() ??");
                    break;
                case ICoalesceAssignmentOperation assignment:
                    Judge(assignment.Target, "??=", "{0} = {0}.OrNone() ??");
                    break;
                case IBinaryOperation { OperatorKind: BinaryOperatorKind.Equals or BinaryOperatorKind.NotEquals } test:
                    // Null may stand on either side. If it stands on neither, two values are
                    // compared, and that is no test for null.
                    var other = IsNull(test.RightOperand) ? test.LeftOperand
                        : IsNull(test.LeftOperand) ? test.RightOperand : null;
                    if (other is not null && test.OperatorKind == BinaryOperatorKind.Equals)
                        Judge(other, "== null", "!{0}.Alive()");
                    else if (other is not null)
                        Judge(other, "!= null", "{0}.Alive()");
                    break;
            }
        }

        /// <summary>`is null`, `is { }`, `is Door door` on what is a Door anyway: tests for null, each of them.</summary>
        public void AtPattern()
        {
            var pattern = (IPatternOperation)context.Operation;
            var isNull = pattern is IConstantPatternOperation constant && IsNull(constant.Value);
            // A type pattern tests only for null when it narrows nothing: `is Door` on a Door
            // does, on a plain EngineObject it is a real question about the type. MatchesNull:
            // false leaves out `var`, which takes null as well.
            var isAny = pattern is IRecursivePatternOperation or IDeclarationPatternOperation { MatchesNull: false }
                && SymbolEqualityComparer.Default.Equals(pattern.NarrowedType, pattern.InputType);
            if (!(isNull || isAny) || !IsEngineObject(pattern.InputType))
                return;
            // Climbs out of `not`, `and` and `or` to the construct that holds the whole pattern,
            // since only that one knows the value being tested.
            IOperation? at = pattern.Parent;
            while (at is INegatedPatternOperation or IBinaryPatternOperation)
                at = at.Parent;
            // `{ Parent: { Active: true } }` asks the parent something; `{ Parent: null }` and `{ Parent: { } }` don't.
            if (at is IPropertySubpatternOperation && pattern is IRecursivePatternOperation { PropertySubpatterns.Length: > 0 })
                return;
            // Stays null where the pattern belongs to neither an `is` nor a switch expression's
            // arm, for example inside a property pattern. No OrNone can be found then, so it is
            // reported, with "x" for the value.
            var asked = at switch
            {
                IIsPatternOperation test => test.Value,
                ISwitchExpressionArmOperation { Parent: ISwitchExpressionOperation choice } => choice.Value,
                _ => null,
            };
            // `door is null` becomes `!door.Alive()`, `door is not null` becomes `door.Alive()`,
            // and `door is { }` becomes `door.OrNone() is`.
            if (asked is null || !IsAsked(asked))
                Report(asked, "is " + pattern.Syntax, pattern.InputType,
                    !isNull ? "{0}.OrNone() is" : pattern.Parent is INegatedPatternOperation ? "{0}.Alive()" : "!{0}.Alive()");
        }

        void Judge(IOperation value, string found, string instead)
        {
            // Passes through implicit conversions, such as the one to object, to reach the type
            // the author wrote. An explicit cast stays, and its target type is judged.
            while (value is IConversionOperation { IsImplicit: true } implied)
                value = implied.Operand;
            if (IsEngineObject(value.Type) && !IsAsked(value))
                Report(value, found, value.Type!, instead);
        }

        /// <summary>
        /// In the suggestion {0} is the tested code itself, so `door ??= spare` is answered with
        /// `door = door.OrNone() ??`.
        /// </summary>
        void Report(IOperation? asked, string found, ITypeSymbol type, string instead) =>
            context.ReportDiagnostic(Diagnostic.Create(Rule, context.Operation.Syntax.GetLocation(), found, type.Name,
                string.Format(instead, asked is null ? "x" : InBrackets(asked.Syntax))));

        /// <summary>The code as it stands, in brackets where a call after it would bind to its last word alone.</summary>
        static string InBrackets(SyntaxNode code) =>
            code is BinaryExpressionSyntax or ConditionalExpressionSyntax or CastExpressionSyntax ? $"({code})" : $"{code}";

        bool IsEngineObject(ITypeSymbol? type)
        {
            // A type parameter has no useful base type, so its constraints decide, and through
            // them the constraints of other parameters. Without any it isn't an engine object.
            if (type is ITypeParameterSymbol parameter)
                return Enumerable.Any(parameter.ConstraintTypes, IsEngineObject);
            for (; type is not null; type = type.BaseType)
                if (SymbolEqualityComparer.Default.Equals(type, root))
                    return true;
            return false;
        }

        /// <summary>
        /// With `??` both sides must have been asked: in `a.OrNone() ?? b` the result may be a
        /// destroyed b. After `?.` the last part decides, so `a?.Door.OrNone()` counts.
        /// </summary>
        static bool IsAsked(IOperation value) => Bare(value) switch
        {
            IInvocationOperation { TargetMethod: { Name: "OrNone", ContainingNamespace.Name: "Engine" } } => true,
            IConditionalAccessOperation access => IsAsked(access.WhenNotNull),
            ICoalesceOperation coalesce => IsAsked(coalesce.Value) && IsAsked(coalesce.WhenNull),
            _ => false,
        };

        /// <summary>
        /// Takes off explicit casts too, unlike the loop in Judge, so that `(Door)null` counts as
        /// null and a cast around OrNone() doesn't hide it.
        /// </summary>
        static IOperation Bare(IOperation value) => value is IConversionOperation conversion ? Bare(conversion.Operand) : value;

        static bool IsNull(IOperation value) => Bare(value).ConstantValue is { HasValue: true, Value: null };
    }
}
