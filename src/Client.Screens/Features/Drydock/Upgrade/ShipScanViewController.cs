namespace Vantro.Orvex.ShipManagement;

/// <summary>The ship part by part: the kinds of parts on the hull itself, and from close by each part of one kind, to be improved there.</summary>
public class ShipScanViewController : ViewController<ShipUpgradeContext>
{
    static readonly int IsScanningHash = NameHash.Of("IsScanning");

    [Stored] Animator _animator;
    [Stored] GenericButtonWidget _openButton;
    [Stored] BackButtonViewController _back;
    [Stored] ShipUI _ship;
    [Stored] ScannedComponentViewer _components;

    /// <summary>Turns the whole ship. From close by the player turns the view.</summary>
    [Stored] SceneObject _turner;
    [Stored] ShipManagementUpgradeViewController _upgrades;

    ShipStage? _stage;

    protected override void AboutToShow()
    {
        OnClick(_openButton, Open);
        Hear(ref _back.OnBackButtonClicked, OnBackButtonClicked);
        Hear(ref _ship.PointClicked, OnPointClicked);
        Hear(CanvasContext?.DirtyFlagsObservable, OnContextChanged);
        Close();
    }

    protected override void AboutToHide() => Close();

    void Open()
    {
        if (ShipStage.Newest.OrNull() is not { } stage)
            return;

        _stage = stage;
        (stage.HasPanels, stage.IsScanned) = (false, true);
        _animator.SetBoolSafe(IsScanningHash, true);
        Select(null);
    }

    void Close()
    {
        _animator.SetBoolSafe(IsScanningHash, false);
        if (_stage.OrNull() is not { } stage)
            return;

        Select(null);
        (stage.HasPanels, stage.IsScanned) = (true, false);
        _stage = null;
    }

    /// <param name="category">Null for the whole ship.</param>
    void Select(ComponentCategory? category)
    {
        var parts = _stage!.Parts;
        parts.Select(category);
        _turner.SetActive(category == null);
        _components.Reset();
        if (category == null)
        {
            _ship.ShowClickPoints(parts.SpotTransforms, parts.PartTransforms, parts.Camera);
            _ship.SetBars(this, CanvasContext?.CurrentFleet);
        }
        else
        {
            _ship.HideClickPoints();
            ShowComponents();
        }
    }

    void ShowComponents()
    {
        if (_stage.OrNull()?.Parts is { SelectedSpot: { } category } parts && CanvasContext?.CurrentShip is { } ship)
            _components.SetupSlotsForCategory(ship, parts, category, ShowComponent);
    }

    void ShowComponent(Widget tile, ShipSlotDataContext slot)
    {
        tile.Present(this, CanvasContext.UpgradeableComponentList.Find(part => part.SlotIndex == slot.SlotIndex));
        ((ComponentButtonWidget)tile).SubscribeToOnClick(_upgrades.ShowComponent);
    }

    void OnPointClicked(int point) => Select((ComponentCategory)point);

    /// <summary>A part may have become another one.</summary>
    void OnContextChanged(int flags)
    {
        if ((flags & ShipUpgradeContext.DirtyFlagsConsts.Ship) != 0)
            ShowComponents();
    }

    /// <summary>Step by step: from the parts to the ship, from there to its panel.</summary>
    bool OnBackButtonClicked()
    {
        if (_stage.OrNull() is not { } stage || ShipManagementUpgradeViewController.ComponentPopupShowing)
            return true;

        if (stage.Parts.SelectedSpot == null)
            Close();
        else
            Select(null);
        return false;
    }
}
