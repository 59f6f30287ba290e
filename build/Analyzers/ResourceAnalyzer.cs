/*
 * Compares constant resource ids in code with the ids in resource_specs.xml. Begin reads the table
 * into a set and registers two ways in: CheckCall for arguments of parameters named "resource",
 * and CheckPrice for entries in the initializer of a price dictionary. Both hand the expression to
 * Check, which evaluates it and reports an id that the set lacks.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Orvex.Build.Analyzers;

/// <summary>
/// What the server's code itself takes or gives has to be among the game's resources: nobody has any of another, so nobody could ever pay. It is told by
/// the table of resources, by parameters called "resource", and by prices, which map each resource to how much of it.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class ResourceAnalyzer() : WrittenCodeAnalyzer(Rule)
{
    /// <summary>
    /// Price is compared with a type's display string, so it has to be spelled just as Roslyn
    /// writes it, with the space after the comma.
    /// </summary>
    private const string Table = "resource_specs.xml", Parameter = "resource", Price = "System.Collections.Generic.Dictionary<long, long>";

    /// <summary>Where something costs nothing.</summary>
    private const long None = 0;

    private static readonly DiagnosticDescriptor Rule = new(
        "ORVEX008", "An unknown resource", "There is no resource {0} in {1}", "Server", DiagnosticSeverity.Warning, isEnabledByDefault: true);

    /// <summary>
    /// Finds the id after other attributes, too, but only within one tag; the word boundary keeps
    /// grid="5" from passing as an id.
    /// </summary>
    private static readonly Regex s_row = new("<resource_specs [^>]*?\\bid=\"(\\d+)\"");

    protected override void Begin(CompilationStartAnalysisContext start)
    {
        if (start.Options.AdditionalFiles.FirstOrDefault(static file => Path.GetFileName(file.Path) == Table) is not { } table)
        {
            return;
        }
        var known = new HashSet<long>(s_row.Matches(table.GetText(start.CancellationToken)!.ToString()).Cast<Match>().Select(static row => long.Parse(row.Groups[1].Value)));
        var resource = new NamedParameter(Parameter, SpecialType.System_Int64, start);
        start.RegisterSyntaxNodeAction(c => CheckCall(c, resource, known), SyntaxKind.InvocationExpression);
        // Reaches entries such as "[5] = 100"; the key is the id, and the amount isn't looked at.
        start.RegisterSyntaxNodeAction(c => CheckPrice(c, known), SyntaxKind.ImplicitElementAccess);
    }

    private static void CheckCall(SyntaxNodeAnalysisContext context, NamedParameter resource, HashSet<long> known)
    {
        if (resource.ArgumentOf(context) is { } argument)
        {
            Check(context, argument, known);
        }
    }

    private static void CheckPrice(SyntaxNodeAnalysisContext context, HashSet<long> known)
    {
        var entry = (ImplicitElementAccessSyntax)context.Node;
        if (context.SemanticModel.GetSymbolInfo(entry, context.CancellationToken).Symbol?.ContainingType.ToDisplayString() == Price)
        {
            Check(context, entry.ArgumentList.Arguments[0].Expression, known);
        }
    }

    private static void Check(SyntaxNodeAnalysisContext context, ExpressionSyntax resource, HashSet<long> known)
    {
        // A literal 5 handed to a long parameter still has an int as its own constant value, so
        // both types are accepted and widened before the lookup. Named constants are evaluated,
        // too; what is known only at run time passes, and so does 0.
        if (context.SemanticModel.GetConstantValue(resource, context.CancellationToken) is { HasValue: true, Value: long or int } constant
            && Convert.ToInt64(constant.Value) is var id && id != None && !known.Contains(id))
        {
            context.ReportDiagnostic(Diagnostic.Create(Rule, resource.GetLocation(), id, Table));
        }
    }
}
