/*
 * Binding a context filters its stats and puts those left in a queue, then has the list container
 * make a row for each. A row takes the next stat from the queue just before it binds and is given
 * the compared data just after. So the queue must be filled before the container starts, and the
 * rows get their stats in the order in which they bind.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.Stats;

/// <summary>A row for each stat that a thing has and the settings know.</summary>
public class DynamicStatGroupWidget : AbstractStatWidget
{
    const int NoLevel = -1;

    [Stored] StatLocaleSettingDatabase _supportedStatLocaleSettingDatabase;

    /// <summary>The list whose rows have a <see cref="StatElementWidget"/>.</summary>
    [Stored] BaseListContainer _listContainer;
    [Stored] List<StatType> _statsToIgnore = [];

    // Stats that wait for their row.
    readonly Queue<StatType> _stats = new();
    IStatData? _comparedData;
    int _comparedDataLevel = NoLevel;

    public override IStatData? ComparedContext => _comparedData;

    public override void Compare(IStatData? data) => Compare(data, LevelOf(data));

    /// <summary>Counts for the rows that are made from now on.</summary>
    public override void Compare(IStatData? data, int level) => (_comparedData, _comparedDataLevel) = (data, level);

    public override void ReleaseComparedData() => (_comparedData, _comparedDataLevel) = (null, NoLevel);

    protected override void OnDidBindContext()
    {
        Hear(ref _listContainer.OnAboutToBindAction, AboutToBind);
        Hear(ref _listContainer.OnDidBindAction, DidBind);

        var shown = new List<StatType>(m_context.GetSupportedStats() ?? []);
        foreach (var ignored in _statsToIgnore)
            shown.Remove(ignored);
        shown.RemoveAll(type => _supportedStatLocaleSettingDatabase.GetLocaleSetting(type) == null);
        // Stats left from an earlier binding would come first and give the new rows the wrong
        // settings.
        _stats.Clear();
        shown.ForEach(_stats.Enqueue);
        // The rows share one context, repeated once for each stat: three stats make three rows,
        // which differ by their locale setting.
        _listContainer.ClearAndGenerateContents(DataProvider, shown.ConvertAll(_ => m_context));
    }

    void AboutToBind(IDataContextReceiver receiver, int index)
    {
        // The type is tested first, so a receiver without the widget takes nothing from the queue
        // and its stat goes to the next row.
        if (receiver is StatElementWidget row && _stats.TryDequeue(out var type))
            row.StatLocaleSetting = _supportedStatLocaleSettingDatabase.GetLocaleSetting(type);
        else
            Debug.LogErrorFormat((int)OrvexLogGroups.UI, "DynamicStatGroupWidget::AboutToBind – Cannot set locale setting with index {0} as the {1}.", index,
                receiver is StatElementWidget ? "index is out of range" : "widget is null");
    }

    void DidBind(IDataContextReceiver receiver, int index)
    {
        if (receiver is StatElementWidget row)
            row.Compare(_comparedData, _comparedDataLevel);
    }
}
