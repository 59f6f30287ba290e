using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Orvex.Build.Analyzers;

/// <summary>
/// A destroyed engine object equals null, which only its own <c>==</c> knows. This is for what is kept; what a call just
/// answered lives or is null indeed, and the engine itself clears its links when an object ends.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class EngineNullAnalyzer : DiagnosticAnalyzer
{
    private const string EngineObject = "Vantro.Engine.EngineObject";

    private static readonly DiagnosticDescriptor Rule = new(
        "ORVEX001", "Engine objects are compared with '=='", "'{0}' overlooks that a destroyed {1} equals null; compare with '=='",
        "Engine", DiagnosticSeverity.Warning, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = ImmutableArray.Create(Rule);

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterCompilationStartAction(static start =>
        {
            if (start.Compilation.GetTypeByMetadataName(EngineObject) is { } engineObject
                && !SymbolEqualityComparer.Default.Equals(engineObject.ContainingAssembly, start.Compilation.Assembly))
            {
                start.RegisterOperationAction(c => Check(c, engineObject),
                    OperationKind.ConditionalAccess, OperationKind.Coalesce, OperationKind.CoalesceAssignment, OperationKind.IsPattern);
            }
        });
    }

    private static void Check(OperationAnalysisContext context, INamedTypeSymbol engineObject)
    {
        var (asked, spelling) = context.Operation switch
        {
            IConditionalAccessOperation access => (access.Operation, "?."),
            ICoalesceOperation coalesce => (coalesce.Value, "??"),
            ICoalesceAssignmentOperation assignment => (assignment.Target, "??="),
            IIsPatternOperation match when IsNull(match.Pattern) => (match.Value, "is"),
            _ => (null, ""),
        };
        if (asked is not (null or IInvocationOperation) && Derives(asked.Type, engineObject))
        {
            context.ReportDiagnostic(Diagnostic.Create(Rule, context.Operation.Syntax.GetLocation(), spelling, asked.Type!.Name));
        }
    }

    /// <summary>"is null", "is not null" and "is { }".</summary>
    private static bool IsNull(IPatternOperation pattern) => pattern switch
    {
        INegatedPatternOperation not => IsNull(not.Pattern),
        IConstantPatternOperation constant => constant.Value.ConstantValue is { HasValue: true, Value: null },
        IRecursivePatternOperation { DeconstructionSubpatterns.IsEmpty: true, PropertySubpatterns.IsEmpty: true } any =>
            SymbolEqualityComparer.Default.Equals(any.InputType, any.MatchedType),
        _ => false,
    };

    private static bool Derives(ITypeSymbol? type, INamedTypeSymbol engineObject)
    {
        if (type is ITypeParameterSymbol parameter)
        {
            foreach (var bound in parameter.ConstraintTypes)
            {
                if (Derives(bound, engineObject))
                {
                    return true;
                }
            }
            return false;
        }
        for (; type != null; type = type.BaseType)
        {
            if (SymbolEqualityComparer.Default.Equals(type, engineObject))
            {
                return true;
            }
        }
        return false;
    }
}
