/*
 * Reports direct calls of events, and of the fields behind them, whose delegate returns nothing.
 * Begin collects the names of events declared in the compilation, and of whatever their
 * written-out accessors assign to, and registers Check if there are any. Check strips the call
 * down to the expression that holds the delegate, compares its name and only then asks the
 * semantic model for the symbol, which IsNews judges.
 */
using System.Collections.Generic;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Orvex.Build.Analyzers;

/// <summary>Several listen to an event. Called directly, it ends at the first one that fails, and what was to happen after the call doesn't happen.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class RaiseAnalyzer() : WrittenCodeAnalyzer(Rule)
{
    private static readonly DiagnosticDescriptor Rule = new(
        "ORVEX011", "One listener that fails takes the news from nobody", "'{0}' has several listeners: tell them by {0}?.Raise(…), or a delegate type of its own by {0}?.RaiseBy(…)",
        "Engine", DiagnosticSeverity.Warning, isEnabledByDefault: true);

    protected override void Begin(CompilationStartAnalysisContext start)
    {
        // Descends into namespaces and types but not into other members, so events of nested types
        // are found and method bodies are left unvisited.
        var members = start.Compilation.SyntaxTrees.SelectMany(tree => tree.GetRoot(start.CancellationToken).DescendantNodes(static node => node is not MemberDeclarationSyntax or BaseTypeDeclarationSyntax or BaseNamespaceDeclarationSyntax));
        // Names are kept without their types, so a hit is only a hint. Check confirms it by the
        // symbol: a local or a method that shares an event's name is neither event nor field and
        // passes.
        var events = new HashSet<string>(members.SelectMany(static member => member switch
        {
            EventFieldDeclarationSyntax field => field.Declaration.Variables.Select(static variable => variable.Identifier.ValueText),
            EventDeclarationSyntax { AccessorList: { } accessors } => FieldsBehind(accessors),
            _ => [],
        }));
        if (events.Count > 0)
        {
            start.RegisterSyntaxNodeAction(c => Check(c, events), SyntaxKind.InvocationExpression);
        }
    }

    /// <summary>What "add => _field += value" names, or "add => _field = _field - value + value".</summary>
    private static IEnumerable<string> FieldsBehind(AccessorListSyntax accessors) =>
        accessors.DescendantNodes().OfType<AssignmentExpressionSyntax>().Select(static assignment => NameOf(assignment.Left)).OfType<string>();

    private static void Check(SyntaxNodeAnalysisContext context, HashSet<string> events)
    {
        var call = (InvocationExpressionSyntax)context.Node;
        // Three spellings lead to the same listeners: "Moved?.Invoke(x)", where they stand before
        // the question mark of the enclosing conditional access, "Moved.Invoke(x)" and "Moved(x)".
        var listeners = call.Expression switch
        {
            MemberBindingExpressionSyntax { Name.Identifier.ValueText: "Invoke" } => call.FirstAncestorOrSelf<ConditionalAccessExpressionSyntax>()?.Expression,
            MemberAccessExpressionSyntax { Name.Identifier.ValueText: "Invoke" } access => access.Expression,
            var called => called,
        };
        if (listeners is not null && NameOf(listeners) is { } name && events.Contains(name) && IsNews(context.SemanticModel.GetSymbolInfo(listeners, context.CancellationToken).Symbol))
        {
            context.ReportDiagnostic(Diagnostic.Create(Rule, listeners.GetLocation(), name));
        }
    }

    /// <summary>
    /// Gives the last name, "Moved" for "fleet.Moved" and for "Moved!" alike. Other forms give
    /// null, which drops them both when names are gathered and when calls are checked.
    /// </summary>
    private static string? NameOf(ExpressionSyntax expression) => expression switch
    {
        IdentifierNameSyntax name => name.Identifier.ValueText,
        MemberAccessExpressionSyntax access => access.Name.Identifier.ValueText,
        PostfixUnaryExpressionSyntax sure => NameOf(sure.Operand),
        _ => null,
    };

    /// <summary>Who asks its listeners wants an answer, and one of theirs has to do.</summary>
    private static bool IsNews(ISymbol? symbol) => (symbol switch
    {
        IEventSymbol news => news.Type,
        IFieldSymbol field => field.Type,
        _ => null,
    }) is INamedTypeSymbol { DelegateInvokeMethod.ReturnsVoid: true };
}
