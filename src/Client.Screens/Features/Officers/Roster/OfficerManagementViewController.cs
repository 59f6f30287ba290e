using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Actions;
using Vantro.Orvex.GeneratedEvents;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Officers;

/// <summary>What stands above all officers: their levels together, and the way to more of them.</summary>
public class OfficerManagementViewController : ViewController<OfficerInventorySectionContext>
{
    [Stored] GenericButtonWidget _recruit = null!;
    [Stored] TotalOfficerLevelWidget _totalOfficerLevelWidget = null!;

    readonly TotalOfficerLevelContext _level = new();

    public static void DoRecruitMore()
    {
        Hub.Events.EventMessenger.PostEvent(GeneratedGameEvents.GameEvents.OFFICERMANAGEMENT_RECRUIT_MORE, null);
        OfficerManager.Instance.RequestDefault(Domain.Officers, ActionType.Purchase);
    }

    protected override void AboutToShow()
    {
        base.AboutToShow();
        _recruit.SubscribeToOnClick(DoRecruitMore);
        OfficerEvents.TotalOfficerLevelUpdateEvent += OnTotalOfficerLevelUpdate;
        OnTotalOfficerLevelUpdate(0);
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        _recruit.UnsubscribeFromOnClick(DoRecruitMore);
        OfficerEvents.TotalOfficerLevelUpdateEvent -= OnTotalOfficerLevelUpdate;
        _totalOfficerLevelWidget.Drop();
    }

    void OnTotalOfficerLevelUpdate(long total)
    {
        _level.UpdateTotalOfficerLevel();
        _totalOfficerLevelWidget.Present(null, _level);
    }
}
