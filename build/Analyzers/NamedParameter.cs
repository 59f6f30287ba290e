using System.Collections.Generic;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Orvex.Build.Analyzers;

/// <summary>A parameter that means the same in all methods that have it. Finds what callers hand to it.</summary>
internal sealed class NamedParameter(string name, SpecialType type, CompilationStartAnalysisContext start)
{
    /// <summary>Only calls by one of these names are asked what they mean.</summary>
    private readonly HashSet<string> _takers = new(start.Compilation.SyntaxTrees.SelectMany(tree => tree.GetRoot(start.CancellationToken).DescendantNodes(static node => node is not MemberDeclarationSyntax or BaseNamespaceDeclarationSyntax or TypeDeclarationSyntax))
        .OfType<MethodDeclarationSyntax>().Where(method => method.ParameterList.Parameters.Any(parameter => parameter.Identifier.ValueText == name)).Select(static method => method.Identifier.ValueText));

    /// <summary>Null for a call that has no such parameter, or leaves it out.</summary>
    public ExpressionSyntax? ArgumentOf(SyntaxNodeAnalysisContext context)
    {
        var call = (InvocationExpressionSyntax)context.Node;
        string called = call.Expression switch
        {
            MemberAccessExpressionSyntax member => member.Name.Identifier.ValueText,
            MemberBindingExpressionSyntax member => member.Name.Identifier.ValueText,
            SimpleNameSyntax simple => simple.Identifier.ValueText,
            _ => "",
        };
        if (!_takers.Contains(called) || context.SemanticModel.GetSymbolInfo(call, context.CancellationToken).Symbol is not IMethodSymbol method)
        {
            return null;
        }
        int place = method.Parameters.ToList().FindIndex(parameter => parameter.Name == name && parameter.Type.SpecialType == type);
        var arguments = call.ArgumentList.Arguments;
        return place < 0 ? null : (arguments.FirstOrDefault(argument => argument.NameColon?.Name.Identifier.ValueText == name) ?? arguments.ElementAtOrDefault(place))?.Expression;
    }
}
