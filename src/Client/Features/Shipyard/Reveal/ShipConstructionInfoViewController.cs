#nullable enable
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.SharedFeatures;
using Vantro.Orvex.Ships;

namespace Vantro.Orvex.ShipConstruction;

/// <summary>The name of a ship that was just built, and the way on.</summary>
public class ShipConstructionInfoViewController : ViewController<ShipConStoryboard>
{
    [Stored] HullInfoWidget _hullInfoWidget = null!;
    [Stored] IRewardableWidget _rewardableWidget = null!;
    [Stored] GenericButtonWidget _closeButton = null!;

    protected override void OnDidBindCanvasContext()
    {
        base.OnDidBindCanvasContext();
        _hullInfoWidget.Present(this, CanvasContext.ShipConContext?.SyntheticFleetPlayerData?.Ship);
        _rewardableWidget.Present(this, CanvasContext.CurrentHull);
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        base.OnAboutToReleaseCanvasContext();
        _hullInfoWidget.Drop();
        _rewardableWidget.Drop();
    }

    protected override void AboutToShow()
    {
        base.AboutToShow();
        _closeButton.SubscribeToOnClick(ClosePressed);
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        _closeButton.UnsubscribeFromOnClick(ClosePressed);
    }

    /// <summary>What the ship can do is explained first, once.</summary>
    void ClosePressed()
    {
        if (CanvasContext.CurrentHull is { } hull && FleetsManager.Instance.TryGetShipBuiltSlideshowContext(hull) is { } dialog)
            Hub.SectionManager.TriggerSectionChange(SectionID.SlideShowDialog, dialog);
        else
            Hub.SectionManager.TriggerGoBackToLastValidSection(false);
    }
}
