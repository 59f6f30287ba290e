/*
 * Searches the text of each syntax tree for summaries that open with a pronoun and marks that
 * word. Only text is matched, so no symbols are needed.
 */
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Text;

namespace Orvex.Build.Analyzers;

/// <summary>A summary is often read alone, in a tooltip: "It is open." says nothing there.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class SubjectAnalyzer() : WrittenCodeAnalyzer(Rule)
{
    private static readonly DiagnosticDescriptor Rule = new(
        "ORVEX009", "A comment without a subject", "Say who or what is meant: \"{0}\" stands alone in a tooltip", "Engine", DiagnosticSeverity.Warning, isEnabledByDefault: true);

    /// <summary>
    /// The pronoun may stand beside the tag or on the next comment line. Its capital and the space
    /// after it count: "Items" and "It's" don't match.
    /// </summary>
    private static readonly Regex Pronoun = new(@"/// <summary>\s*(?:\r?\n\s*/// )?(It|Its|He|His|She|Her|They|Their) ", RegexOptions.Compiled);

    protected override void Begin(CompilationStartAnalysisContext start) => start.RegisterSyntaxTreeAction(static context =>
    {
        foreach (Match match in Pronoun.Matches(context.Tree.GetText(context.CancellationToken).ToString()))
        {
            var word = match.Groups[1];
            context.ReportDiagnostic(Diagnostic.Create(Rule, Location.Create(context.Tree, new TextSpan(word.Index, word.Length)), word.Value));
        }
    });
}
