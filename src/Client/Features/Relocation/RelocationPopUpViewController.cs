#nullable enable
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Services;
using static Vantro.Orvex.GeneratedEvents.GeneratedGameEvents;

namespace Vantro.Orvex.SharedFeatures.UI;

/// <summary>Asks whether the station shall move, for its price. What hinders it is said, and the button waits for that.</summary>
public class RelocationPopUpViewController : ViewController<RelocationContext>, IDataContextProvider
{
    const int RelocateCategory = 0x52454C4F;

    /// <summary>Seconds.</summary>
    const int RequestTimeout = 30;

    [Stored] GenericButtonWidget _cancelButton = null!;
    [Stored] GenericButtonWidget _relocateButton = null!;
    [Stored] TextLocalizer _systemName = null!;
    [Stored] ResourceCostWidget _price = null!;
    [Stored] SceneObject _fleetsOut = null!;

    protected override void AboutToShow()
    {
        base.AboutToShow();
        if (CanvasContext is not { } move)
            return;

        _systemName.SetContext(new LocaleTextContext("relocate_to", "navigation", [move.SystemNameContext!]) { ForceLocalizeParams = true });
        _price.Present(this, move.ResourceCostData);
        move.CanRelocate = move.CanPerformRelocate && move.HasEnoughResources;
        _fleetsOut.SetActive(!move.InSystemRequirementMet);
        _relocateButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(RelocateCategory, 0);
        _relocateButton.OverrideInteractable(move.CanRelocate);
        _relocateButton.SubscribeToOnClick(RelocateButtonPressed);
        _cancelButton.SubscribeToOnClick(CancelButtonPressed);
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        _relocateButton.UnsubscribeFromOnClick(RelocateButtonPressed);
        _cancelButton.UnsubscribeFromOnClick(CancelButtonPressed);
        _price.Drop();
    }

    void RelocateButtonPressed()
    {
        SemaphoreManager.Instance.RaiseSemaphore(RelocateCategory, 0, RequestTimeout);
        Hub.App.Services.GetService<StarbaseService>().RelocateStarbase(CanvasContext.POI!.ID, new CallbackContainer<bool>(OnStationMoveSuccess, OnStationMoveFailure));
    }

    void OnStationMoveSuccess(bool moved)
    {
        SemaphoreManager.Instance.ClearSemaphore(RelocateCategory, SemaphoreManager.Reason.Success);
        Hub.Events.EventMessenger.PostEvent(GameEvents.UI_NAVIGATION_MOVE_STARBASE_HERE, null);
        canvasController.Hide();
    }

    void OnStationMoveFailure(GSError error)
    {
        SemaphoreManager.Instance.ClearSemaphore(RelocateCategory, SemaphoreManager.Reason.Error);
        Hub.ErrorDialogMan.AddError(error);
        canvasController.Hide();
    }

    void CancelButtonPressed() => canvasController.Hide();
}
