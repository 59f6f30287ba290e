using Vantro.Client.UI;
using Vantro.Orvex.FleetManagement;

namespace Vantro.Orvex.HailingFrequencies;

public sealed class HailingFrequenciesPopupViewControllerSample : ScreenSample
{
    public override object Make() => new HailingFrequenciesPopupContext(FleetsManager.Instance.GetAllPlayerFleets()[0], null);
}
