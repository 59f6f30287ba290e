#nullable disable
using Vantro.Client.Core;

namespace Vantro.Orvex.GameSettings;

public class SectionSwitchOptionWidget : NavigationOptionWidget<SectionSwitchOptionContext>
{
    protected override void Go() => Hub.SectionManager.TriggerSectionChange(Context.SectionId, null);
}
