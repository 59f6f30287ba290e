namespace Vantro.Orvex.TerritoryCapture;

/// <summary>Leads to a screen about one territory: with its context, or only with its id. Nobody gets to one that doesn't exist.</summary>
public abstract class TerritorySectionDirector : SectionDirectorLoadAndShow
{
    protected TerritoryContext? _territoryContext;

    protected override object? InitializeLocalContext(SectionStorage storage) => _territoryContext = Find(storage);

    protected override bool OnSectionExitCheckIfPreviousOkToLeave(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionExitCheckIfPreviousOkToLeave(status, storage, ref answer);
        if (Find(storage) != null)
            return Say(CheckFeedback.Ok, ref answer);

        Debug.LogErrorFormat("{0}:: Failed to get territory with id {1}", GetType().Name, storage.LastTriggerArgs);
        return Say(CheckFeedback.NotOk, ref answer);
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        storage.SetState(MySectionId, _territoryContext);
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }

    /// <summary>Makes a new context each time: whose the territory was when somebody last looked may have changed since.</summary>
    TerritoryContext? Find(SectionStorage storage) => (storage.LastTriggerArgs ?? storage.GetState(MySectionId)) switch
    {
        TerritoryContext { Territory: { } territory } => new TerritoryContext(territory),
        long id when TerritoryCaptureManager.Instance.TryGetTerritory(id, out var territory) => new TerritoryContext(territory),
        _ => null
    };
}
