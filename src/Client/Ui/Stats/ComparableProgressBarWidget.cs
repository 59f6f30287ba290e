namespace Vantro.Client.UI;

/// <summary>A value in front of a second bar, which shows what it would become.</summary>
public abstract class ComparableProgressBarWidget : ProgressBarWidget, ICompareHandler<IProgressData>
{
    [Stored] protected ProgressBarWidget _baseProgressBar;

    protected IProgressData? _comparisonValueData;

    public virtual IProgressData? ComparedContext => _comparisonValueData;

    public virtual void Compare(IProgressData? data)
    {
        ReleaseComparedData();
        _comparisonValueData = data;
        data?.DirtyFlagsObservable.Subscribe(HandleReactiveInt);
        StartLerp();
    }

    /// <param name="level">Not needed: the data is that of the level.</param>
    public virtual void Compare(IProgressData? data, int level) => Compare(data);

    public virtual void ReleaseComparedData()
    {
        _comparisonValueData?.DirtyFlagsObservable.Unsubscribe(HandleReactiveInt);
        _comparisonValueData = null;
    }

    protected override void OnDidBindContext() => _baseProgressBar.BindDataContext(DataProvider, _comparisonValueData ?? m_context);

    protected override void OnAboutToReleaseContext() => _baseProgressBar.ReleaseDataContext();
}
