using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Orvex.Build.Analyzers;

/// <summary>
/// The build refuses a template that leaves a [Stored] reference of a component empty, so the code needs no "= null!" for it. Whether files fill a text, a list,
/// what is optional or a field of settings, nobody looks: there the compiler goes on asking for a value.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class StoredFieldSuppressor : DiagnosticSuppressor
{
    private static readonly SuppressionDescriptor Empty = new("ORVEXS01", "CS8618", "The build refuses templates that leave it empty");

    /// <summary>The proposal to make a field readonly that no code sets.</summary>
    private static readonly SuppressionDescriptor NeverSet = new("ORVEXS02", "IDE0044", "Content files set it");

    public override ImmutableArray<SuppressionDescriptor> SupportedSuppressions { get; } = ImmutableArray.Create(Empty, NeverSet);

    public override void ReportSuppressions(SuppressionAnalysisContext context)
    {
        if (context.Compilation.GetTypeByMetadataName("Vantro.Engine.StoredAttribute") is not { } stored
            || context.Compilation.GetTypeByMetadataName("Vantro.Engine.Component") is not { } component
            || context.Compilation.GetTypeByMetadataName("Vantro.Engine.EngineObject") is not { } engineObject)
        {
            return;
        }
        foreach (var diagnostic in context.ReportedDiagnostics)
        {
            if (FieldOf(diagnostic, context) is { } field
                && field.GetAttributes().FirstOrDefault(mark => SymbolEqualityComparer.Default.Equals(mark.AttributeClass, stored)) is { } mark)
            {
                if (diagnostic.Id == NeverSet.SuppressedDiagnosticId)
                {
                    context.ReportSuppression(Suppression.Create(NeverSet, diagnostic));
                }
                // As ObjectBuilder.WireByName sees it.
                else if (mark.NamedArguments.IsEmpty && field.ContainingType.DerivesFrom(component)
                    && (field.Type.DerivesFrom(engineObject) || field.Type is INamedTypeSymbol { TypeKind: TypeKind.Interface, IsGenericType: false }))
                {
                    context.ReportSuppression(Suppression.Create(Empty, diagnostic));
                }
            }
        }
    }

    private static IFieldSymbol? FieldOf(Diagnostic diagnostic, SuppressionAnalysisContext context)
    {
        // In a class with a constructor the compiler points at that, and names the field second.
        var place = diagnostic.AdditionalLocations.FirstOrDefault() ?? diagnostic.Location;
        return place.SourceTree is { } tree
            && tree.GetRoot(context.CancellationToken).FindNode(place.SourceSpan).FirstAncestorOrSelf<VariableDeclaratorSyntax>() is { } variable
            ? context.GetSemanticModel(tree).GetDeclaredSymbol(variable, context.CancellationToken) as IFieldSymbol : null;
    }
}
