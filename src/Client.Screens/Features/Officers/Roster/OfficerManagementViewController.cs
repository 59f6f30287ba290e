namespace Vantro.Orvex.Officers;

/// <summary>What stands above all officers: their levels together, and the way to more of them.</summary>
public class OfficerManagementViewController : ViewController<OfficerInventorySectionContext>
{
    [Stored] GenericButtonWidget _recruit;
    [Stored] TotalOfficerLevelWidget _totalOfficerLevelWidget;

    public static void DoRecruitMore()
    {
        GeneratedGameEvents.GameEvents.OFFICERMANAGEMENT_RECRUIT_MORE.Post();
        OfficerManager.Instance.RequestDefault(Domain.Officers, ActionType.Purchase);
    }

    protected override void AboutToShow()
    {
        OnClick(_recruit, DoRecruitMore);
        _totalOfficerLevelWidget.SetShown(TotalOfficerLevelContext.IsNeeded);
        _totalOfficerLevelWidget.Present(null, new TotalOfficerLevelContext());
    }

    protected override void AboutToHide() => _totalOfficerLevelWidget.Drop();
}
