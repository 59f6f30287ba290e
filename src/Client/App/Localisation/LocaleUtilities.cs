using Vantro.Client.Core;

namespace Vantro.Client.UI;

[NotBuilt]
public static class LocaleUtilities
{
    public static string Localize(LocaleTextContext context, bool localizeTextParams, bool invariantCulture) => context.Identifier;
}
