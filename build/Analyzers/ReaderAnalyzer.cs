using System;
using System.Collections.Generic;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Orvex.Build.Analyzers;

/// <summary>What is read of a reply with <c>ToObject</c> needs a reader, which the build makes of the tables. Without one it comes out empty.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class ReaderAnalyzer() : WrittenCodeAnalyzer(Rule)
{
    private const string Readers = "Vantro.Client.JsonDeserialization.GeneratedJSONDeserializer";
    private const string Parsable = "Vantro.Networking.Core.IParsable";
    private const string Method = "ToObject";

    private static readonly DiagnosticDescriptor Rule = new(
        "ORVEX007", "A record without its reader", "There is no JSON reader for {0}: declare it in a .readers file, or \"register\" it there if it is a list or a map",
        "Wire", DiagnosticSeverity.Warning, isEnabledByDefault: true);

    protected override void Begin(CompilationStartAnalysisContext start)
    {
        if (start.Compilation.GetTypeByMetadataName(Readers) is { } readers && start.Compilation.GetTypeByMetadataName(Parsable) is { } parsable)
        {
            // Each reader's first parameter is what it fills: a record, an IList, an array or a Dictionary.
            var read = new Lazy<HashSet<ITypeSymbol>>(() => new(readers.GetMembers().OfType<IMethodSymbol>().Where(static reader => reader.Parameters.Length == 2)
                .Select(static reader => reader.Parameters[0].Type), SymbolEqualityComparer.Default));
            start.RegisterSyntaxNodeAction(c => Check(c, read, parsable), SyntaxKind.GenericName);
        }
    }

    private static void Check(SyntaxNodeAnalysisContext context, Lazy<HashSet<ITypeSymbol>> read, INamedTypeSymbol parsable)
    {
        var name = (GenericNameSyntax)context.Node;
        if (name.Identifier.ValueText == Method
            && context.SemanticModel.GetSymbolInfo(name, context.CancellationToken).Symbol is IMethodSymbol { TypeArguments.Length: 1 } method
            && method.ContainingType.AllInterfaces.Add(method.ContainingType).Contains(parsable, SymbolEqualityComparer.Default)
            && method.TypeArguments[0] is var type && !IsPlainOrOpen(type) && !read.Value.Contains(type) && !IsReadAsList(type, read.Value))
        {
            context.ReportDiagnostic(Diagnostic.Create(Rule, name.GetLocation(), type.ToDisplayString(SymbolDisplayFormat.MinimallyQualifiedFormat)));
        }
    }

    /// <summary>An array is an IList, too, but can't be filled like one.</summary>
    private static bool IsReadAsList(ITypeSymbol type, HashSet<ITypeSymbol> read) => type is not IArrayTypeSymbol && type.AllInterfaces.Any(read.Contains);

    /// <summary>Plain values need no reader of their own, and what a type parameter stands for is known elsewhere.</summary>
    private static bool IsPlainOrOpen(ITypeSymbol type) => type.SpecialType != SpecialType.None || type.TypeKind == TypeKind.Enum || type switch
    {
        ITypeParameterSymbol => true,
        IArrayTypeSymbol array => array.ElementType is ITypeParameterSymbol,
        INamedTypeSymbol named => named.TypeArguments.Any(static part => part is ITypeParameterSymbol),
        _ => false,
    };
}
