using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.UI;

public static class LocaleTextExtensions
{
    public static bool IsNullOrEmpty([NotNullWhen(false)] this LocaleTextContext? context) => LocaleTextContext.IsNullOrEmpty(context);

    /// <summary>The text's hash as if it had these parameters in its id.</summary>
    public static int Hash(this LocaleTextContext context, object?[] parameters) =>
        parameters.IsNullOrEmpty() ? context.IdentifierHash : LocaleTextContext.CalculateIdentifierHash(context.Identifier, parameters);
}
