namespace Vantro.Orvex.SharedFeatures.UI;

public sealed class RelocationPopUpViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var service = OrvexApp.Service<StarbaseService>();
        var star = service.GetStarbaseAddress().System;
        var move = new RelocationContext
        {
            SelectedSystemId = star,
            SystemNameContext = new LocaleTextContext("title_{0}", "entity") { IdentifierParameters = [star] },
            InSystemRequirementMet = true,
            CanPerformRelocate = true
        };
        move.UpdateResourceCostData(true, service.GetRelocationCost());
        return move;
    }
}
