using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Client.UI;

[NotBuilt]
public class TooltipTrigger : Behaviour
{
    public bool IsInteractable { get; set; }
    public LocaleTextContext Header { get; set; }
    public LocaleTextContext Description { get; set; }
}
