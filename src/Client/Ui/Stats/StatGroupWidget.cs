/*
 * Drives a fixed array of StatElement rows from one bound set of stats and, while comparing, from
 * a second one. Binding gives the rows their description parameters, labels and values, in that
 * order; Compare stores the other data with its level and writes both values. SetWidgetData does
 * the same again for rows of type Default, while Forced and ToMaxValue rows are redrawn through a
 * list that OnLateUpdate empties and refills. A level of -1 stands for the present one. Entries of
 * the array may be null and are skipped.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Stats;

/// <summary>Rows that stand in the template, each for one stat.</summary>
public class StatGroupWidget : AbstractStatWidget
{
    const int NoLevel = -1;

    [Stored] StatElement?[] _statElements = [];

    /// <summary>
    /// Rows waiting for the next late update. Binding adds its rows whatever their type, so that
    /// each gets a first drawing.
    /// </summary>
    readonly List<StatElement> _refreshList = [];
    IStatData? _comparedData;
    int _comparedDataLevel = NoLevel;
    bool _initialised;

    public override IStatData? ComparedContext => _comparedData;

    /// <summary>Gets whether there is anything to tell: an officer has stats, but no hull.</summary>
    public bool HasValues => m_context != null && Array.Exists(_statElements, element => element != null && m_context.GetStat(element.StatType).CurrentValue != 0);

    protected override void OnStarted() => Initialise();

    /// <summary>Rows that have to be drawn again by themselves.</summary>
    protected override void OnLateUpdate()
    {
        // Draws the rows collected last time before collecting new ones, so a row is drawn one
        // late update after it was queued.
        foreach (var element in _refreshList)
            element.RefreshAppearance();
        _refreshList.Clear();
        foreach (var element in _statElements)
        {
            // A ToMaxValue row at 0.9 is queued now and drawn next time. If it has reached 1 by
            // then, it gets that last drawing and is not queued again, so the full bar is still
            // shown.
            if (element != null && (element.RefreshType == StatElement.UpdateType.Forced
                || element.RefreshType == StatElement.UpdateType.ToMaxValue && m_context?.GetStat(element.StatType) is { NormalizedValue: < 1 }))
                _refreshList.Add(element);
        }
    }

    public void Initialise()
    {
        // Start, binding and comparing may come in any order and all call this; only the first
        // call does the work.
        if (_initialised)
            return;

        _initialised = true;
        foreach (var element in _statElements)
            element?.Initialise();
    }

    public override void Compare(IStatData? data)
    {
        // Sets the level back to the present one, so a level from an earlier comparison is not
        // used with the new data.
        Initialise();
        (_comparedData, _comparedDataLevel) = (data, NoLevel);
        for (var i = 0; i < _statElements.Length; i++)
        {
            if (_statElements[i] is not { } element)
            {
                // An empty entry costs only its own row, whereas a missing context ends the loop,
                // as no later row could be filled either. A stat missing on either side is logged,
                // and that row keeps what it showed.
                Debug.LogError($"Cannot compare element at index {i}, skipping.");
                continue;
            }

            if (m_context == null)
            {
                Debug.LogError($"Cannot bind or compare as context at {i} is null! Skipping!");
                return;
            }

            if (m_context.GetStat(element.StatType) is not { } current)
                Debug.LogError($"Cannot compare as current stat for {element.StatType} is null");
            else if (data?.GetStat(element.StatType) is not { } compared)
                Debug.LogError($"Cannot compare as the compared stat of type {element.StatType} is null");
            else
                element.SetValues(DataProvider, current, compared, data.IsHighlighted(element.StatType));
        }
    }

    public override void Compare(IStatData? data, int level)
    {
        // Unlike the overload without a level, this one returns silently on null. The comparison
        // is stored before that, so the next SetWidgetData can still use it.
        Initialise();
        (_comparedData, _comparedDataLevel) = (data, level);
        if (m_context == null || data == null)
            return;
        foreach (var element in _statElements)
            element?.SetValues(DataProvider, m_context.GetStat(element.StatType), ComparedStat(data, element.StatType, level), data.IsHighlighted(element.StatType));
    }

    /// <summary>
    /// Goes through the overload without a level and so resets the stored level to -1. The method
    /// below keeps it.
    /// </summary>
    public virtual void CompareWithLastData() => Compare(_comparedData);
    public virtual void CompareWithLastDataAndLevel() => Compare(_comparedData, _comparedDataLevel);

    public override void ReleaseComparedData()
    {
        _comparedData = null;
        foreach (var element in _statElements)
            element?.ReleaseComparedData();
    }

    /// <summary>How many rows differ; -1 while nothing is compared. A level of -1 is the present one.</summary>
    public int GetDiffCount(int primaryDataLevel, int comparedDataLevel)
    {
        // Lets callers tell "nothing to compare" (-1) from "no difference" (0).
        if (_comparedData == null || m_context == null)
            return -1;

        var count = 0;
        foreach (var element in _statElements)
        {
            if (element == null)
                continue;
            var (own, other) = (At(m_context, element.StatType, primaryDataLevel), At(_comparedData, element.StatType, comparedDataLevel));
            // A row counts once, however many of its three numbers differ: 50 of 100 against 50 of
            // 120 counts, though the current value is the same.
            if (own.MinValue != other.MinValue || own.CurrentValue != other.CurrentValue || own.MaxValue != other.MaxValue)
                count++;
        }

        return count;
    }

    public void CopyCurrentTextValuesIntoHighlightedStructs()
    {
        foreach (var element in _statElements)
            element?.CopyCurrentTextValuesIntoHighlightedStructs();
    }

    protected override void OnDidBindContext()
    {
        Initialise();
        foreach (var element in _statElements)
        {
            if (element == null)
                continue;
            // Must come before SetLabels, which copies the parameters into the description text.
            GetAndSetDescriptionParams(element, m_context);
            element.SetLabels("");
            element.SetValues(DataProvider, m_context.GetStat(element.StatType), m_context.IsHighlighted(element.StatType));
            _refreshList.Add(element);
        }
    }

    protected override void OnAboutToReleaseContext()
    {
        ReleaseComparedData();
        foreach (var element in _statElements)
            element?.ReleaseData();
    }

    protected override void SetWidgetData()
    {
        foreach (var element in _statElements)
        {
            // Rows of other types got their values at binding or comparing, and OnLateUpdate
            // redraws those that need it.
            if (element is not { RefreshType: StatElement.UpdateType.Default })
                continue;

            var (type, current) = (element.StatType, m_context.GetStat(element.StatType));
            if (_comparedData != null)
                element.SetValues(DataProvider, current, ComparedStat(_comparedData, type, _comparedDataLevel), IsHighlighted(_comparedData, type, _comparedDataLevel));
            else
                element.SetValues(DataProvider, current, m_context.IsHighlighted(type));
            element.RefreshAppearance();
        }
    }

    protected override void ClearWidgetData()
    {
        foreach (var element in _statElements)
        {
            // Both releases are needed, as each lets go of bars that the other does not touch. The
            // redraw comes after them, so that it no longer shows the old data.
            element?.ReleaseData();
            element?.ReleaseComparedData();
            if (element is { RefreshType: StatElement.UpdateType.Default })
                element.RefreshAppearance();
        }
    }

    /// <param name="level">-1 for the present one.</param>
    protected virtual IProgressData ComparedStat(IStatData data, StatType type, int level) => At(data, type, level);

    /// <summary>
    /// Turns -1 into the call without a level; a level of 3 asks for the stat at level 3.
    /// StatElementWidget uses it too, so both widgets read levels alike.
    /// </summary>
    internal static IProgressData At(IStatData data, StatType type, int level) => level == NoLevel ? data.GetStat(type) : data.GetStat(type, level);
    internal static bool IsHighlighted(IStatData data, StatType type, int level) => level == NoLevel ? data.IsHighlighted(type) : data.IsHighlighted(type, level);
}
