namespace Vantro.Client.Core.Systems;

/// <summary>Keeps records that may change while they are shown.</summary>
public abstract class ChangingDataSystem : MapDataSystem
{
    [Stored][RuntimePropertyWrite] protected IVisibleLocationDataSet _dataTotalSet = null!;

    /// <summary>What has changed in this frame.</summary>
    [Stored][RuntimePropertyWrite] protected IVisibleLocationDataSet _dataUpdatedSet = null!;

    public override void LateUpdate()
    {
        _dataTotalSet.ClearTracked();
        _dataUpdatedSet.Clear();
    }

    public override void Destroy()
    {
        _dataTotalSet.Clear();
        _dataUpdatedSet.Clear();
    }
}
