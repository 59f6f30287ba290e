namespace Vantro.Orvex.OfficerAssignment;

/// <summary>An officer from close by, without leaving the crew, and the way to the training.</summary>
public class OfficerUpgradePopupViewController : ViewController<OfficerDetailPoupContext>
{
    [Stored] OfficerWidget _officerWidget;
    [Stored] OfficerWidget _officerNameWidget;
    [Stored] GenericButtonWidget _upgradeButton;
    [Stored] GenericButtonWidget _closeButton;

    protected override void AboutToShow()
    {
        OnClick(_upgradeButton, OnUpgradeButtonClicked);
        OnClick(_closeButton, OnCloseButtonClicked);
        _officerWidget.Present(this, CanvasContext?.Officer);
        _officerNameWidget.Present(this, CanvasContext?.Officer);
        OfficerAssignmentViewController.OfficerDetailPopupShowing = true;
    }

    protected override void AboutToHide()
    {
        _officerWidget.Drop();
        _officerNameWidget.Drop();
        OfficerAssignmentViewController.OfficerDetailPopupShowing = false;
    }

    void OnCloseButtonClicked() => canvasController.Hide();

    void OnUpgradeButtonClicked()
    {
        var id = CanvasContext.Officer!.Id;
        if (OrvexApp.Service<InventoryService>().GetInventory(InventoryId.Officers)?.TryGetItemByRefId(id, out var item, errorOnMissing: false) != true)
        {
            Debug.LogErrorFormat("OfficerUpgradePopupViewController::OnUpgradeButtonClicked – There is no context found with ID {0}", id);
            return;
        }

        CanvasContext.OnUpgradeCallback?.Raise();
        canvasController.Hide();
        SectionID.OfficerShowcase.Enter(item);
    }
}
