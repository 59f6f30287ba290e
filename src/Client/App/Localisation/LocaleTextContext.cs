using Vantro.Client.Core;

namespace Vantro.Client.UI;

[NotBuilt]
public class LocaleTextContext(string identifier, string category)
{
    public string Identifier => identifier;
    public string Category => category;
}
