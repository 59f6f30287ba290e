using System.Linq;

namespace Vantro.Orvex.ShipConstruction;

/// <summary>The name of a ship that was just built, and the way on.</summary>
public class ShipConstructionInfoViewController : ViewController<ShipConStoryboard>
{
    [Stored] HullInfoWidget _hullInfoWidget;
    [Stored] IRewardableWidget _rewardableWidget;
    [Stored] GenericButtonWidget _closeButton;

    [Stored] BackButtonViewController _back;

    /// <summary>What the ship waits for.</summary>
    [Stored] TextLocalizer _waits;

    static FleetsManager Fleets => FleetsManager.Instance;

    protected override void OnDidBindCanvasContext()
    {
        _hullInfoWidget.Present(this, CanvasContext.ShipConContext?.SyntheticFleetPlayerData?.Ship);
        _rewardableWidget.Present(this, CanvasContext.CurrentHull);
        _waits.SetContext(WhatItWaitsFor());
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        _hullInfoWidget.Drop();
        _rewardableWidget.Drop();
    }

    protected override void AboutToShow()
    {
        OnClick(_closeButton, ClosePressed);
        Hear(ref _back.OnBackButtonClicked, OnBackKey);
    }

    bool OnBackKey()
    {
        ClosePressed();
        return false;
    }

    /// <summary>An empty drydock takes a new ship by itself.</summary>
    LocaleTextContext? WhatItWaitsFor()
    {
        var station = StarbaseManager.Instance;
        if (CanvasContext.CurrentHull is { } hull && Fleets.GetIdleShips().All(ship => ship.HullId != hull.Id)
            && Fleets.GetAllPlayerFleets().Where(fleet => fleet.Ship?.HullId == hull.Id).MaxBy(static fleet => fleet.Ship?.ID) is { } fleet
            && station.OrNull()?.GetModuleData(fleet.DrydockID) is { } taken)
            return NewShipPlace.Of("new_ship_has_fleet", taken);
        return station.OrNull()?.GetEmptyDrydockModuleData() is { } empty ? NewShipPlace.Of("new_ship_has_dock", empty) : NewShipPlace.WhatItWaitsFor();
    }

    /// <summary>What the ship can do is explained first, once. Whoever has something to say about it waits in the station.</summary>
    void ClosePressed()
    {
        if (CanvasContext.CurrentHull is { } hull && Fleets.TryGetShipBuiltSlideshowContext(hull) is { } dialog)
            SectionID.SlideShowDialog.Enter(dialog);
        else if (!MissionManager.Instance.IsDialogueQueueEmpty())
            SectionID.Starbase_Exterior.Enter();
        else
            SectionManager.GoBack();
    }
}
