/*
 * Reports an error wherever code calls, constructs or reads a member that stands in the table of
 * reasons. Initialize registers Look for those three kinds of operation; Look finds the symbol
 * that is used, looks it up by name and reports the place with the reason. Looks may run at the
 * same time, so the table must only be read once it is built.
 */
using System;
using System.Collections.Generic;
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Engine.Analyzers;

/// <summary>Calls that compile and run, and break the game some other day. Each comes with its reason.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class BannedCallsAnalyzer : DiagnosticAnalyzer
{
    const string Chance = "the same seed must give the same game, ask Chance or give it a seed";
    const string Hangs = "the task may need this very thread and the game hangs, await it";

    /// <summary>
    /// The keys are bare names without type parameters or arguments, so ("Task", "Result") matches
    /// Task&lt;T&gt; and one entry covers all overloads. ".ctor" is the name of a constructor.
    /// </summary>
    static readonly Dictionary<(string Type, string Member), string> reasons = new()
    {
        [("Random", ".ctor")] = Chance,
        [("Random", "Shared")] = Chance,
        [("Task", "Wait")] = Hangs,
        [("Task", "Result")] = Hangs,
        [("TaskAwaiter", "GetResult")] = Hangs,
        [("Thread", "Sleep")] = "the whole game sleeps, use Wait.Seconds",
        [("Task", "Delay")] = "it knows no pause and no time scale, use Wait.Seconds or Wait.RealSeconds",
        [("String", "GetHashCode")] = "it differs at every start and no save can keep it",
    };

    static readonly DiagnosticDescriptor Rule = new("BANNED", "Calls that break the game some other day",
        "Not '{0}': {1}", "Engine", DiagnosticSeverity.Error, true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterOperationAction(Look, OperationKind.Invocation, OperationKind.ObjectCreation, OperationKind.PropertyReference);
    }

    static void Look(OperationAnalysisContext context)
    {
        // `new Random()` is looked up as a constructor, while `new Random(1)` falls through to
        // null and passes.
        ISymbol? called = context.Operation switch
        {
            IInvocationOperation call => call.TargetMethod,
            // With a seed of its own it gives the same game too.
            IObjectCreationOperation { Arguments.Length: 0 } made => made.Constructor,
            // `is { IsCompletedSuccessfully: true, Result: var made }` waits for nothing.
            IPropertyReferenceOperation { Parent: not IPropertySubpatternOperation } read => read.Property,
            _ => null,
        };
        // Names alone could hit a class of the game, so a Random outside the System namespaces is
        // let through.
        if (called?.ContainingType is { } type && reasons.TryGetValue((type.Name, called.Name), out var reason)
            && type.ContainingNamespace.ToDisplayString().StartsWith("System", StringComparison.Ordinal))
            context.ReportDiagnostic(Diagnostic.Create(Rule, context.Operation.Syntax.GetLocation(), context.Operation.Syntax, reason));
    }
}
