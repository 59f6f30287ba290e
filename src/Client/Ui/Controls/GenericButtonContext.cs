using Vantro.Client.Core;

namespace Vantro.Client.UI;

[NotBuilt]
public class GenericButtonContext
{
    public LocaleTextContext MainTextContext { get; set; }
}
