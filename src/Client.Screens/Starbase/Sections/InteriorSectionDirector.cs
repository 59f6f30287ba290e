/*
 * Shows the station's interior: on entry the base class's Arrive sets the interior view, in a way
 * chosen by the previous section. Back enters the exterior section. When the section is dropped,
 * the interior is unloaded through StarbaseManager.
 */
namespace Vantro.Orvex.Starbase;

/// <summary>The rooms of the station, seen from above.</summary>
public class InteriorSectionDirector : StarbaseSectionDirectorBase
{
    protected override StarbaseModuleSection Half => StarbaseModuleSection.INTERIOR;

    /// <summary>Leads outside, as the button there does.</summary>
    public override bool OnBackButtonPressed()
    {
        base.OnBackButtonPressed();
        SectionID.Starbase_Exterior.Enter();
        return false;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        var station = StarbaseManager.Instance;
        Arrive(status.PreviousSection, station.SetInteriorView, station.GetFrameProviderInterior());
        return base.OnSectionEnterActivate(status, storage, ref answer);
    }

    protected override bool OnSectionExitDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionExitDrop(status, storage, ref answer);
        // The manager may be gone by the time the section is dropped.
        if (Station != null)
            Station.UnloadStarbase(StarbaseModuleSection.INTERIOR);
        return true;
    }
}
