/*
 * Reads the lines of BannedCalls.txt that hold an arrow, resolves the declaration id on the left
 * to symbols and keeps the advice on the right under each of them. Begin builds that table once
 * per compilation, before the actions that it registers look anything up. Check compares plain
 * identifiers with the table, first by bare name and then by symbol; ids that resolved to nothing
 * are reported when the compilation ends.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Orvex.Build.Analyzers;

/// <summary>
/// Calls that have bitten us, listed in BannedCalls.txt together with what to use instead. Only where one of their names stands is asked
/// what it means, since understanding all code would take as long as compiling it.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class BannedCallAnalyzer() : WrittenCodeAnalyzer(Rule, UnknownRule)
{
    private const string ListName = "BannedCalls.txt";

    private static readonly DiagnosticDescriptor Rule = new(
        "ORVEX002", "A call that has bitten us", "Not '{0}': {1}", "Engine", DiagnosticSeverity.Warning, isEnabledByDefault: true);

    private static readonly DiagnosticDescriptor UnknownRule = new(
        "ORVEX003", "An unknown call in the list", "{0} names '{1}', which does not exist", "Engine", DiagnosticSeverity.Warning, isEnabledByDefault: true);

    protected override void Begin(CompilationStartAnalysisContext start)
    {
        var advice = new Dictionary<ISymbol, string>(SymbolEqualityComparer.Default);
        var unknown = new List<string>();
        foreach (var line in Lines(start))
        {
            // Lines lets through only lines with the separator, so there are two parts; the limit
            // of 2 leaves a further arrow within the advice.
            var parts = line.Split([" -> "], 2, StringSplitOptions.None);
            var banned = DocumentationCommentId.GetSymbolsForDeclarationId(parts[0], start.Compilation);
            if (banned.IsEmpty)
            {
                unknown.Add(parts[0]);
            }
            foreach (var symbol in banned)
            {
                // Two lines with the same id don't clash: the later advice replaces the earlier.
                advice[symbol] = parts[1];
            }
        }
        var names = new HashSet<string>(advice.Keys.Select(static symbol => symbol.Name));
        start.RegisterSyntaxNodeAction(c => Check(c, names, advice), SyntaxKind.IdentifierName);
        // The start context has no way to report, so unknown ids are kept for the end action.
        start.RegisterCompilationEndAction(end =>
        {
            foreach (var name in unknown)
            {
                end.ReportDiagnostic(Diagnostic.Create(UnknownRule, Location.None, ListName, name));
            }
        });
    }

    private static IEnumerable<string> Lines(CompilationStartAnalysisContext context) =>
        context.Options.AdditionalFiles.Where(f => Path.GetFileName(f.Path) == ListName)
            .SelectMany(f => f.GetText(context.CancellationToken)!.Lines)
            .Select(l => l.ToString())
            .Where(l => l.Contains(" -> "));

    private static void Check(SyntaxNodeAnalysisContext context, HashSet<string> names, Dictionary<ISymbol, string> advice)
    {
        var name = (IdentifierNameSyntax)context.Node;
        // The list names declarations, so a use is traced back to its original definition: Add on
        // a list of int is found under the entry for the generic list's Add. Compared directly,
        // the two symbols would differ.
        if (names.Contains(name.Identifier.ValueText)
            && context.SemanticModel.GetSymbolInfo(name, context.CancellationToken).Symbol?.OriginalDefinition is { } called
            && advice.TryGetValue(called, out var instead))
        {
            context.ReportDiagnostic(Diagnostic.Create(Rule, name.GetLocation(), $"{called.ContainingType.Name}.{called.Name}", instead));
        }
    }
}
