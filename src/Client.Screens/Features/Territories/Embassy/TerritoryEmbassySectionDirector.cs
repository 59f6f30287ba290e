using System.Linq;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>Leads to the embassy of a territory, and has the server tell of the territory for as long as the player is there.</summary>
public class TerritoryEmbassySectionDirector : TerritorySectionDirector
{
    static TerritoryCaptureManager Territories => TerritoryCaptureManager.Instance;

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        var isReady = base.OnSectionEnterPrepareActivate(status, storage, ref answer);
        if (_territoryContext != null)
            _territoryContext.TerritoryCaptureServiceListData = Territories.GetTerritoryServiceData([_territoryContext.TerritoryId], forceFetch: true).FirstOrDefault();
        return isReady;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        var isShown = base.OnSectionEnterActivate(status, storage, ref answer);
        if (_territoryContext != null)
            Territories.SubscribeToTerritoryRTC(_territoryContext.TerritoryId);
        return isShown;
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (_territoryContext != null)
            Territories.UnsubscribeFromTerritoryRTC(_territoryContext.TerritoryId);
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }
}
