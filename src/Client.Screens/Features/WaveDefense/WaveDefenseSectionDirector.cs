namespace Vantro.Orvex.WaveDefense;

/// <summary>Screens about a wave defense, or about what one has brought.</summary>
public class WaveDefenseSectionDirector : SectionDirectorLoadAndShow
{
    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        if (storage.LastTriggerArgs is WaveDefenseData or GenericRewardContext)
            return storage.LastTriggerArgs;
        Debug.LogError("Couldn't find any matching context types when changing sections");
        return null;
    }
}
