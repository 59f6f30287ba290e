using System;

namespace Vantro.Orvex.Stats;

/// <summary>Shows stats of a thing, perhaps beside those of another.</summary>
public abstract class AbstractStatWidget : Widget<IStatData>, ICompareHandler<IStatData>
{
    public virtual IStatData? ComparedContext => null;

    public abstract void Compare(IStatData? data);
    public abstract void Compare(IStatData? data, int level);
    public abstract void ReleaseComparedData();

    /// <summary>Fills the row's description with the values of other stats, or with what the thing itself has to say.</summary>
    public static void GetAndSetDescriptionParams(StatElement element, IStatData data)
    {
        if (element.GetParamTypes() is { Length: > 0 } types)
        {
            element.SetDescriptionParams(Array.ConvertAll(types, type =>
            {
                var stat = data.GetStat(type);
                if (stat == null)
                    Debug.LogError($"Stat data is null for type {type}");
                return (object?)stat?.CurrentValue;
            }));
            return;
        }

        object[]? parameters = null;
        if (data is IDescriptiveStatData descriptive && descriptive.TryGetDescriptionParams(element.StatType, ref parameters))
            element.SetDescriptionParams(parameters);
    }

    /// <summary>The level that a thing has now; -1 for one without levels.</summary>
    protected internal static int LevelOf(IStatData? data) =>
        data != null && Array.IndexOf(data.GetSupportedStats() ?? [], StatType.Level) >= 0 ? (int)data.GetStat(StatType.Level).CurrentValue : -1;
}
