using System;
using System.Globalization;

namespace Vantro.Orvex.Inventories;

/// <summary>A popup that says what is missing, and leads to where it comes from.</summary>
public abstract class OriginViewController<TContext> : ViewController<TContext> where TContext : class
{
    [Stored] GenericButtonWidget _cancelButton;
    [Stored] protected GenericButtonWidget _actionButton;
    [Stored] NonConvertibleResourceOriginLookup _storeConfigLookup;

    object? _arguments;
    ShopListSectionStorageInfo? _asked;
    long _faction;

    protected SectionID Destination { get; private set; }

    protected abstract Action? OnPopupHidden { get; }

    protected override void AboutToShow()
    {
        Hear(ref SectionManager.Leaving, CloseWithSection);
        OnClick(_cancelButton, Close);
        OnClick(_actionButton, GoToResourceSourceClicked);
    }

    protected override void AboutToHide() => OnPopupHidden?.Invoke();

    /// <param name="offered">What the shop shows first.</param>
    /// <param name="arguments">For any other place than the shop.</param>
    protected void FindSource(long locaId, long? offered, object? arguments)
    {
        Destination = _storeConfigLookup.GetDestinationSection(locaId, out var offers, out var isStore);
        _faction = _storeConfigLookup.Find(locaId).Faction;
        // Territories are for members. Others see on the map what there is to win.
        if (Destination == SectionID.TerritoryCapture_HUB && LocalPlayer.Alliance == null)
            Destination = SectionID.Navigation_Galaxy;
        _arguments = isStore ? offers : arguments;
        // The refinery often makes it of several things, and the player chooses of which.
        _asked = Destination == SectionID.Shop_List ? new ShopListSectionStorageInfo { DisplayContentId = offered?.ToString(CultureInfo.InvariantCulture) } : null;
        _actionButton.OverrideInteractable(SectionSceneChangeController.IsOpen(Destination));
    }

    void GoToResourceSourceClicked()
    {
        if (Destination == SectionID.Navigation_Galaxy)
            FactionsManager.ShowNearestStar(_faction);
        else
            Destination.Enter(_arguments, _asked);
        AnalyticsSystem.PostTap("ux", SceneObject.Name);
        Close();
    }

    void Close() => canvasController.Hide();
}
