/*
 * Checks string literals handed to parameters named "moment" against the names in talk.xml. Begin
 * reads that table once into a set, lets NamedParameter gather the methods that have such a
 * parameter, and registers Check for calls. Check looks up each literal within the argument and
 * reports those that the set lacks.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Orvex.Build.Analyzers;

/// <summary>What neighbours say in a moment stands in a table. Without it, whatever brings that moment would fail for the player.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class MomentAnalyzer() : WrittenCodeAnalyzer(Rule)
{
    private const string Table = "talk.xml", Parameter = "moment";

    private static readonly DiagnosticDescriptor Rule = new(
        "ORVEX010", "An unknown moment", "{0} has no <moment name=\"{1}\" />: add it there, and its lines to talk.csv", "Server", DiagnosticSeverity.Warning, isEnabledByDefault: true);

    /// <summary>
    /// Matches only with name as the first attribute and word characters up to the closing quote; a
    /// row written otherwise counts as missing.
    /// </summary>
    private static readonly Regex s_row = new("<moment name=\"(\\w+)\"");

    protected override void Begin(CompilationStartAnalysisContext start)
    {
        // A project that isn't given the table is not checked at all.
        if (start.Options.AdditionalFiles.FirstOrDefault(static file => Path.GetFileName(file.Path) == Table) is not { } table)
        {
            return;
        }
        var known = new HashSet<string>(s_row.Matches(table.GetText(start.CancellationToken)!.ToString()).Cast<Match>().Select(static row => row.Groups[1].Value));
        var moment = new NamedParameter(Parameter, SpecialType.System_String, start);
        start.RegisterSyntaxNodeAction(c => Check(c, moment, known), SyntaxKind.InvocationExpression);
    }

    private static void Check(SyntaxNodeAnalysisContext context, NamedParameter moment, HashSet<string> known)
    {
        // One of several may be chosen there.
        foreach (var word in moment.ArgumentOf(context)?.DescendantNodesAndSelf().OfType<LiteralExpressionSyntax>().Where(static word => word.IsKind(SyntaxKind.StringLiteralExpression)) ?? [])
        {
            // Of an argument like late ? "evening" : "morning" both words are tested, by exact
            // case; a variable holds no literal and passes.
            if (!known.Contains(word.Token.ValueText))
            {
                context.ReportDiagnostic(Diagnostic.Create(Rule, word.GetLocation(), Table, word.Token.ValueText));
            }
        }
    }
}
