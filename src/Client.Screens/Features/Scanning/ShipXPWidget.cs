using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Combat;

/// <summary>How much experience a ship has gained: its bar fills level by level, and between them the bar of its levels takes a step.</summary>
public class ShipXPWidget : Widget<StatComparisonData>
{
    const int UsualSteps = 10;

    [Stored] TextLocalizer _xpGainField;
    [Stored] StatLocaleSetting _levelLocaleSettings;
    [Stored] TextLocalizer _levelTextLocalizer;
    [Stored] ProgressBarWidget _levelProgressBar;

    /// <summary>Seen from the first new level on.</summary>
    [Stored] TextLocalizer _levelReached;
    [Stored] StatLocaleSetting _xpLocaleSettings;
    [Stored] TextLocalizer _xpTextLocalizer;
    [Stored] ProgressBarWidget _xpProgressBar;

    readonly List<LerpData> _xpSnapShots = new(UsualSteps);
    readonly List<IProgressData> _levelSnapShots = new(UsualSteps);
    long _xpGain;
    int _levelGain;
    ProgressData? _levelData;
    Action<int, bool>? _onLevelXPFinished;

    /// <summary>Begins to count the ship's experience up.</summary>
    /// <param name="onLevelXPFinished">Told at each step how many are still to come, and whether the ship has gained a level.</param>
    /// <returns>How often the bar of experience will fill.</returns>
    public int TriggerXPShow(Action<int, bool>? onLevelXPFinished)
    {
        _onLevelXPFinished = onLevelXPFinished;
        if (_xpSnapShots.Count == 0 || _levelSnapShots.Count == 0)
            CreateProgressSnapshots();
        TriggerNextXPUpdate(_xpProgressBar);
        return _levelGain + 1;
    }

    protected override void OnDidBindContext()
    {
        (_xpGain, _levelGain, _levelData) = (0, 0, null);
        _levelReached.SetShown(false);
        _levelSnapShots.Clear();
        if (m_context.AfterData != null)
            CreateProgressSnapshots();
        _levelTextLocalizer.SetContext(_levelLocaleSettings.ValuePresentationContext);
        _xpTextLocalizer.SetContext(_xpLocaleSettings.ValuePresentationContext);
        _levelData = new ProgressData(m_context.BeforeData!.GetStat(_levelLocaleSettings.StatType));
        _levelProgressBar.BindDataContext(null, _levelData);
        _xpProgressBar.BindDataContext(null, m_context.BeforeData.GetStat(_xpLocaleSettings.StatType));
    }

    protected override void OnAboutToReleaseContext()
    {
        _xpProgressBar.LerpCompletedEvent -= TriggerNextLevelUpdate;
        _levelProgressBar.LerpCompletedEvent -= TriggerNextXPUpdate;
        _onLevelXPFinished = null;
    }

    protected override void SetWidgetData()
    {
        _xpGainField.SetTextParameters(_xpGain);
        _levelProgressBar.RefreshAppearance();
        _xpProgressBar.RefreshAppearance();
    }

    protected override void ClearWidgetData()
    {
        _levelProgressBar.ReleaseDataContext();
        _xpProgressBar.ReleaseDataContext();
        _levelData = null;
        _xpSnapShots.Clear();
        _levelSnapShots.Clear();
    }

    void CreateProgressSnapshots()
    {
        _xpSnapShots.Clear();
        _levelSnapShots.Clear();
        var (before, after) = (m_context.BeforeData!, m_context.AfterData!);
        var (xpBefore, xpAfter) = (before.GetStat(_xpLocaleSettings.StatType), after.GetStat(_xpLocaleSettings.StatType));
        var levelAfter = after.GetStat(_levelLocaleSettings.StatType);
        var (start, end) = ((int)before.GetStat(_levelLocaleSettings.StatType).CurrentValue, (int)levelAfter.CurrentValue);
        var grade = (int)before.GetStat(StatType.ShipGrade).CurrentValue;
        _xpGain = (long)(xpAfter.CurrentValue - xpBefore.CurrentValue) + Ship.GetRequiredTotalXPBetween(start, end, grade);
        _levelGain = end - start;
        if (_levelGain == 0)
        {
            _xpSnapShots.Add(new LerpData(new ProgressData(xpBefore), new ProgressDataSnapshot(xpAfter)));
            return;
        }

        _xpSnapShots.Add(new LerpData(new ProgressData(xpBefore), new ProgressData(xpBefore.MaxValue, xpBefore.MaxValue)));
        for (var level = start + 1; level < end; level++)
        {
            var required = Ship.GetRequiredTotalXPForLevel(level + 1, grade);
            _levelSnapShots.Add(new ProgressData(level, (float)levelAfter.MaxValue));
            _xpSnapShots.Add(new LerpData(new ProgressData(0, required), new ProgressData(required, required)));
        }

        _levelSnapShots.Add(new ProgressDataSnapshot(levelAfter));
        // At the last level the bar stays full.
        if (xpAfter.MaxValue > 0)
            _xpSnapShots.Add(new LerpData(new ProgressData(0, xpAfter.MaxValue), new ProgressDataSnapshot(xpAfter)));
    }

    void TriggerNextXPUpdate(ProgressBarWidget obj)
    {
        Report(_levelSnapShots.Count + 1);
        _levelProgressBar.LerpCompletedEvent -= TriggerNextXPUpdate;
        if (_xpSnapShots.Count == 0)
            return;

        var step = _xpSnapShots[0];
        _xpSnapShots.RemoveAt(0);

        // A bar keeps the old one of two equal values.
        _xpProgressBar.ReleaseDataContext();
        _xpProgressBar.BindDataContext(null, step.From);
        _xpProgressBar.RefreshAppearance();
        if (step.From.CurrentValue == step.To.CurrentValue)
        {
            Report(0);
            return;
        }

        _xpProgressBar.LerpCompletedEvent += TriggerNextLevelUpdate;
        step.From.CurrentValue = step.To.CurrentValue;
    }

    void TriggerNextLevelUpdate(ProgressBarWidget obj)
    {
        _xpProgressBar.LerpCompletedEvent -= TriggerNextLevelUpdate;
        Report(_levelSnapShots.Count);
        if (_levelSnapShots.Count == 0 || _levelData == null)
            return;

        _levelProgressBar.LerpCompletedEvent += TriggerNextXPUpdate;
        _levelReached.SetShown(true);
        _levelReached.SetTextParameters((int)_levelSnapShots[0].CurrentValue);
        (_levelData.CurrentValue, _levelData.MaxValue) = (_levelSnapShots[0].CurrentValue, _levelSnapShots[0].MaxValue);
        _levelSnapShots.RemoveAt(0);
    }

    void Report(int count) => _onLevelXPFinished?.Invoke(count, _levelGain > 0);

    /// <param name="From">The bar shows it, and follows when its value moves.</param>
    readonly record struct LerpData(ProgressData From, IProgressData To);
}
