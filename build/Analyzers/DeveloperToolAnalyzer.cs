/*
 * Warns where code outside the tools' folder names a type that is declared only inside it, unless
 * the name stands under an #if DEBUG. Begin gathers the names of those types from the syntax trees
 * and registers Check only if there are some. Check narrows by name and place before it asks the
 * semantic model, and leaves the walk over the file's directives, IsForDebugging, to the end.
 */
using System.Collections.Generic;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Orvex.Build.Analyzers;

/// <summary>The developers' tools aren't in the game that players get, so the rest of it stands without them. Nobody would notice before a release is made.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class DeveloperToolAnalyzer() : WrittenCodeAnalyzer(Rule)
{
    private const string Folder = "/Tools/Console/";

    private static readonly DiagnosticDescriptor Rule = new(
        "ORVEX004", "Players get no tools of developers", "'{0}' is a tool of developers, which players don't get: name it in Tools/Console, or between #if DEBUG and #endif",
        "Engine", DiagnosticSeverity.Warning, isEnabledByDefault: true);

    protected override void Begin(CompilationStartAnalysisContext start)
    {
        // The walk doesn't descend into type declarations, so types nested in a tool aren't
        // gathered.
        var tools = new HashSet<string>(start.Compilation.SyntaxTrees.Where(IsTool)
            .SelectMany(tree => tree.GetRoot(start.CancellationToken).DescendantNodes(static node => node is not TypeDeclarationSyntax).OfType<BaseTypeDeclarationSyntax>())
            .Select(static type => type.Identifier.ValueText));
        if (tools.Count > 0)
        {
            start.RegisterSyntaxNodeAction(c => Check(c, tools), SyntaxKind.IdentifierName, SyntaxKind.GenericName);
        }
    }

    private static bool IsTool(SyntaxTree tree) => tree.FilePath.Replace('\\', '/').Contains(Folder);

    private static void Check(SyntaxNodeAnalysisContext context, HashSet<string> tools)
    {
        var name = (SimpleNameSyntax)context.Node;
        // The set holds bare names, so a type elsewhere that shares one is told apart by its
        // declarations: all of them have to be in the folder, and a partial type with one part
        // outside passes. A type from a reference has no declarations here.
        if (tools.Contains(name.Identifier.ValueText) && !IsTool(name.SyntaxTree) && name.FirstAncestorOrSelf<CrefSyntax>() is null
            && context.SemanticModel.GetSymbolInfo(name, context.CancellationToken).Symbol is INamedTypeSymbol type
            && type.DeclaringSyntaxReferences is { IsEmpty: false } places && places.All(static place => IsTool(place.SyntaxTree)) && !IsForDebugging(name))
        {
            context.ReportDiagnostic(Diagnostic.Create(Rule, name.GetLocation(), type.Name));
        }
    }

    private static bool IsForDebugging(SyntaxNode node)
    {
        // One entry for each #if still open at the node. Within #if DEBUG and then #if X it holds
        // true and false, which is enough; after the #else of #if DEBUG that entry has become
        // false.
        var within = new Stack<bool>();
        for (var directive = node.SyntaxTree.GetRoot() is CompilationUnitSyntax root ? root.GetFirstDirective() : null;
             directive is not null && directive.SpanStart < node.SpanStart; directive = directive.GetNextDirective())
        {
            if (directive is IfDirectiveTriviaSyntax condition)
            {
                // Compared as text, so "DEBUG && X" doesn't count.
                within.Push(condition.Condition.ToString() == "DEBUG");
            }
            else if (directive is ElseDirectiveTriviaSyntax or ElifDirectiveTriviaSyntax)
            {
                within.Pop();
                within.Push(false);
            }
            else if (directive is EndIfDirectiveTriviaSyntax)
            {
                within.Pop();
            }
        }
        return within.Contains(true);
    }
}
