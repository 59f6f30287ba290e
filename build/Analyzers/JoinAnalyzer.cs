using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Orvex.Build.Analyzers;

/// <summary>A delegate that others join without being an event is called like a method of one's own: who calls it doesn't think of several listeners.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class JoinAnalyzer() : WrittenCodeAnalyzer(Rule)
{
    private static readonly DiagnosticDescriptor Rule = new(
        "ORVEX012", "Others join events only", "'{0}' of {1} is no event: make it a HubEvent, or mark it [Joinable] and say why several may join it",
        "Engine", DiagnosticSeverity.Warning, isEnabledByDefault: true);

    protected override void Begin(CompilationStartAnalysisContext start) => start.RegisterSyntaxNodeAction(Check, SyntaxKind.AddAssignmentExpression, SyntaxKind.SimpleAssignmentExpression);

    private static void Check(SyntaxNodeAnalysisContext context)
    {
        // Some write it out: "fleet.Moved = fleet.Moved - Look + Look".
        if (context.Node is not AssignmentExpressionSyntax { Left: var joined } assignment
            || (assignment.IsKind(SyntaxKind.SimpleAssignmentExpression) && !assignment.Right.IsKind(SyntaxKind.AddExpression)))
        {
            return;
        }
        var member = context.SemanticModel.GetSymbolInfo(joined, context.CancellationToken).Symbol;
        if (TypeOf(member) is INamedTypeSymbol { DelegateInvokeMethod.ReturnsVoid: true } && !IsOwn(member!.ContainingType, context.ContainingSymbol?.ContainingType)
            && !member.GetAttributes().Any(static mark => mark.AttributeClass?.Name == "JoinableAttribute"))
        {
            context.ReportDiagnostic(Diagnostic.Create(Rule, joined.GetLocation(), member.Name, member.ContainingType.Name));
        }
    }

    private static ITypeSymbol? TypeOf(ISymbol? member) => member switch
    {
        IFieldSymbol field => field.Type,
        IPropertySymbol { IsIndexer: false } property => property.Type,
        _ => null,
    };

    /// <summary>A class may join what it has from those that it derives from, or stands in.</summary>
    private static bool IsOwn(INamedTypeSymbol owner, INamedTypeSymbol? user)
    {
        for (var within = user; within is not null; within = within.ContainingType)
        {
            for (var type = within; type is not null; type = type.BaseType)
            {
                if (SymbolEqualityComparer.Default.Equals(type.OriginalDefinition, owner.OriginalDefinition))
                {
                    return true;
                }
            }
        }
        return false;
    }
}
