namespace Vantro.Client.Tools;

/// <summary>Gives the sheet of bars their values: a stat that would change, and what has been collected of an officer.</summary>
public sealed class BarWorkshop : Behaviour, IDataContextProvider
{
    [Stored] StatComparableProgressBarWidget stat;
    [Stored] ProgressWidget shards;

    protected override void OnStarted()
    {
        stat.BindDataContext(this, new ProgressData(600, 1000));
        CompareStat(850);
        shards.BindDataContext(this, new Shards(new ProgressData(30, 80), 1));
        shards.RefreshAppearance();
    }

    /// <summary>What the value would become.</summary>
    public void CompareStat(float value)
    {
        stat.Compare(new ProgressData(value, 1000));
        stat.RefreshAppearance();
    }

    sealed record Shards(ProgressData Progress, int ProgressState) : IProgressProviderState;
}
