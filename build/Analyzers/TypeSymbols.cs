using System.Linq;
using Microsoft.CodeAnalysis;

namespace Orvex.Build.Analyzers;

internal static class TypeSymbols
{
    /// <summary>Whether it is that class, or stands on it; a type parameter does by its constraints.</summary>
    public static bool DerivesFrom(this ITypeSymbol? type, INamedTypeSymbol ancestor)
    {
        if (type is ITypeParameterSymbol parameter)
        {
            return parameter.ConstraintTypes.Any(bound => bound.DerivesFrom(ancestor));
        }
        for (; type != null; type = type.BaseType)
        {
            if (SymbolEqualityComparer.Default.Equals(type, ancestor))
            {
                return true;
            }
        }
        return false;
    }
}
