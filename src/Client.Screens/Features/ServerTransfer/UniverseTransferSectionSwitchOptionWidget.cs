using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.GameSettings;

public class UniverseTransferSectionSwitchOptionWidget : NavigationOptionWidget<UniverseSelectionItemOptionContext>
{
    [Stored(Optional = true)] TextLocalizer? _serverName;
    [Stored(Optional = true)] TextLocalizer? _serverRegion;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        if (_serverName != null)
            _serverName.SetContext(Context.NameContext);
        if (_serverRegion != null)
            _serverRegion.SetContext(Context.RegionContext);
    }

    protected override void Go() => Context.SectionId.Enter();
}
