/*
 * Shows the management screen with the same invented alliance as the member screen's sample.
 */
using Vantro.Client.UI;

namespace Vantro.Orvex.Alliances;

public sealed class AllianceManagementViewControllerSample : ScreenSample
{
    public override object Make() => new AllianceMemberViewControllerSample().Make();
}
