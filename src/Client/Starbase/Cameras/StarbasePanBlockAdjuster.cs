using System;

namespace Vantro.Orvex.Starbase;

/// <summary>While a module is shown, drags that begin on its panels don't move the station.</summary>
public class StarbasePanBlockAdjuster : Behaviour
{
    [Stored] PanDriver[] _panDrivers = [];

    protected override void OnEnabled() => Hear(ref SectionManager.Entering, OnEnterSection);

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._03_ActivateSection && status.CurrentSection is SectionID.Starbase_ModuleDetails or SectionID.Starbase_Interior)
            Array.ForEach(_panDrivers, driver => driver.IgnoreClicksOnUi = status.CurrentSection == SectionID.Starbase_ModuleDetails);
        return CheckFeedback.Ignore;
    }
}
