using Vantro.Client.Core;

namespace Vantro.Client.UI;

[NotBuilt]
public class GenericButtonContext
{
    public ButtonLayoutType LayoutType { get; set; }
    public bool OverrideLabelConfiguration { get; set; }
    public LocaleTextContext MainTextContext { get; set; }
    public bool OverrideIconConfiguration { get; set; }
    public string ActionIconIdentifier { get; set; }
}
