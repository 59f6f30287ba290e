/*
 * Reports ?., ??, ??= and null patterns applied to a value whose static type derives from the
 * engine's object class. Begin looks that class up and registers Check for the four kinds of
 * expression. Check picks the operand that is tested for null, strips its parentheses and asks the
 * semantic model for its type, while IsNull decides which patterns count as a null test.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Orvex.Build.Analyzers;

/// <summary>
/// A destroyed engine object equals null, which only its own <c>==</c> knows. This is for what is kept; what a call just
/// answered lives or is null indeed, and the engine itself clears its links when an object ends.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class EngineNullAnalyzer() : WrittenCodeAnalyzer(Rule)
{
    private const string EngineObject = "Vantro.Engine.EngineObject";

    private static readonly DiagnosticDescriptor Rule = new(
        "ORVEX001", "Engine objects are compared with '=='", "'{0}' overlooks that a destroyed {1} equals null; compare with '=='",
        "Engine", DiagnosticSeverity.Warning, isEnabledByDefault: true);

    protected override void Begin(CompilationStartAnalysisContext start)
    {
        // Without the class there is nothing to look for, and the assembly that declares it is
        // left out.
        if (start.Compilation.GetTypeByMetadataName(EngineObject) is { } engineObject
            && !SymbolEqualityComparer.Default.Equals(engineObject.ContainingAssembly, start.Compilation.Assembly))
        {
            start.RegisterSyntaxNodeAction(c => Check(c, engineObject),
                SyntaxKind.ConditionalAccessExpression, SyntaxKind.CoalesceExpression, SyntaxKind.CoalesceAssignmentExpression, SyntaxKind.IsPatternExpression);
        }
    }

    private static void Check(SyntaxNodeAnalysisContext context, INamedTypeSymbol engineObject)
    {
        // Only the side that is tested matters: in "a ?? b" that is a. A pattern that asks for
        // more than null, such as "x is { Count: 3 }", falls to the last case and leaves nothing
        // to check.
        var (asked, spelling) = context.Node switch
        {
            ConditionalAccessExpressionSyntax access => (access.Expression, "?."),
            BinaryExpressionSyntax coalesce => (coalesce.Left, "??"),
            AssignmentExpressionSyntax assignment => (assignment.Left, "??="),
            IsPatternExpressionSyntax match when IsNull(match.Pattern) => (match.Expression, "is"),
            _ => (null, ""),
        };
        // Parentheses would hide a call from the test below: "(Find())?.Name" has to be seen as
        // Find().
        while (asked is ParenthesizedExpressionSyntax inner)
        {
            asked = inner.Expression;
        }
        // DerivesFrom follows constraints, too, so a value of a type parameter limited to engine
        // objects is reported as well.
        if (asked is not (null or InvocationExpressionSyntax)
            && context.SemanticModel.GetTypeInfo(asked, context.CancellationToken).Type is { } type && type.DerivesFrom(engineObject))
        {
            context.ReportDiagnostic(Diagnostic.Create(Rule, context.Node.GetLocation(), spelling, type.Name));
        }
    }

    /// <summary>"is null", "is not null" and "is { }".</summary>
    private static bool IsNull(PatternSyntax pattern) => pattern switch
    {
        ParenthesizedPatternSyntax inner => IsNull(inner.Pattern),
        UnaryPatternSyntax not => IsNull(not.Pattern),
        ConstantPatternSyntax constant => constant.Expression.IsKind(SyntaxKind.NullLiteralExpression),
        RecursivePatternSyntax any => any is { Type: null, PositionalPatternClause: null, PropertyPatternClause.Subpatterns.Count: 0 },
        _ => false,
    };
}
