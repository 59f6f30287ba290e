using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Ui;
using static Vantro.Orvex.GeneratedEvents.GeneratedGameEvents;

namespace Vantro.Orvex.ShipConstruction;

/// <summary>Leads to the hulls that the player can build.</summary>
public class BuildShipHUDButton : Behaviour
{
    [Stored] Button _button = null!;

    protected override void OnEnabled() => _button.Clicked.Add(Open);
    protected override void OnDisabled() => _button.Clicked.Remove(Open);

    static void Open()
    {
        if (Hub.SectionManager.IsSectionChangeInProgress)
            return;
        Hub.Events.EventMessenger.PostEvent(GameEvents.UI_BUILDSHIP_VIEW_SHIPS, null);
        Hub.SectionManager.TriggerSectionChange(SectionID.ShipConstruction_HullSelection, null);
    }
}
