/*
 * Makes one widget per entry of AllStatsWidgetConfigs and keeps them by StatsType, so that others
 * can find, show or hide them. OnStarted has to run before that: until then lookups give null and
 * visibility changes do nothing. Two ways of placing the widgets exclude each other: RefreshLayout
 * switches the Grid component on, while ApplySingleLineLayout switches it off and sets sizes and
 * positions itself.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using static Vantro.Client.Tools.AllStatsWidgetConfigs;

namespace Vantro.Client.Tools;

/// <summary>A widget for each number that is watched, in a grid or in a line across the screen.</summary>
public class StatsGridController : Behaviour
{
    const float Gap = 10;
    const float LeastHeight = 115;

    public enum LayoutMode
    {
        GridCenter, GridCenterTop, GridTopLeft, LeftCenterLine1, LeftCenterLine2, LeftCenterLine3
    }

    /// <summary>An object that is switched off. The grid holds copies of it.</summary>
    [Stored] StatsWidgetController _template;
    [Stored] LayoutMode _layOutMode;

    readonly AllStatsWidgetConfigs _allCFGs = new();
    readonly Dictionary<StatsType, StatsWidgetController> _allWidgetControllers = [];
    Grid? _gridLayout;

    public LayoutMode Layout
    {
        get => _layOutMode;
        set
        {
            // Kept even before the grid is found; RefreshLayout then logs an error, and OnStarted
            // applies the value later.
            _layOutMode = value;
            RefreshLayout();
        }
    }

    protected override void OnStarted()
    {
        // Must come before the loop, which copies the limits into the widgets. At a system memory
        // of 4000 the two limits become 4000 and 1200.
        _allCFGs.All[StatsType.TotalMemory].MaxTolerableValue = DeviceInfo.SystemMemory;
        _allCFGs.All[StatsType.TexturesRAMUsage].MaxTolerableValue = DeviceInfo.SystemMemory * 0.3f;
        foreach (var (type, config) in _allCFGs.All)
        {
            var widget = Instantiate(_template, Transform);
            (widget.CurrValuePrefix, widget.MaxValuePrefix, widget.MainLabelText) = (config.CurrPrefix, config.MaxPrefix, config.MainLabel);
            (widget.MaxGraphedValue, widget.MaxTolerableValue) = (config.MaxBarDisplayValue, config.MaxTolerableValue);
            // Switched on after its fields are set, as the widget's OnCreated copies limits and
            // label to the graph and text, and later changes to those fields don't reach them.
            widget.SceneObject.SetActive(true);
            _allWidgetControllers.Add(type, widget);
        }

        _gridLayout = GetComponent<Grid>();
        RefreshLayout();
    }

    protected override void OnDestroyed() => _allWidgetControllers.Clear();

    public void RefreshLayout()
    {
        if (_gridLayout == null)
        {
            Debug.LogError("StatsGridController.RefreshLayout -> _gridLayout not found");
            return;
        }

        _gridLayout.Enabled = true;
        (_gridLayout.Align, _gridLayout.Rows) = _layOutMode switch
        {
            LayoutMode.GridCenterTop => (LayoutAlign.Top, 0),
            LayoutMode.GridTopLeft => (LayoutAlign.TopLeft, 0),
            LayoutMode.LeftCenterLine1 => (LayoutAlign.Left, 1),
            LayoutMode.LeftCenterLine2 => (LayoutAlign.Left, 2),
            LayoutMode.LeftCenterLine3 => (LayoutAlign.Left, 3),
            _ => (LayoutAlign.Center, 0)
        };
    }

    public StatsWidgetController? GetWidgetController(StatsType type) => _allWidgetControllers.GetValueOrDefault(type);

    public bool GetGraphvisibility(StatsType type) => GetWidgetController(type) is { } widget && widget.SceneObject.ActiveSelf;

    public void SetGraphvisibility(StatsType type, bool on)
    {
        if (!_allWidgetControllers.TryGetValue(type, out var widget))
            return;
        widget.SceneObject.SetActive(on);
        // Brings the Grid back, so a single line has to be applied anew after a change of
        // visibility.
        RefreshLayout();
    }

    public int GetActiveStatsCout() => Shown.Count();

    /// <summary>Puts them beside each other over the whole width, until the layout is refreshed.</summary>
    public void ApplySingleLineLayout()
    {
        if (_gridLayout != null)
            _gridLayout.Enabled = false;

        var shown = Shown.ToList();
        // With none shown, the width below would be divided by zero.
        if (shown.Count == 0)
            return;

        var screen = ((RectTransform)Transform).Size;
        var width = MathF.Floor((screen.X - Gap * shown.Count) / shown.Count);
        var height = MathF.Floor(screen.Y * 0.25f);
        // On a screen of 1920 by 1080 four widgets get a width of 470, less than twice the 270, so
        // each is 470 by 115. Two could have 950 and are held to 540 by 270, at x 0 and 550.
        var size = width < 2 * height ? new Vector2(width, LeastHeight) : new Vector2(2 * height, height);
        for (var i = 0; i < shown.Count; i++)
        {
            var place = (RectTransform)shown[i].Transform;
            (place.AnchorMin, place.AnchorMax, place.Pivot) = (Vector2.Zero, Vector2.Zero, new Vector2(0, 0.5f));
            (place.SizeDelta, place.AnchoredPosition) = (size, new Vector2(i * (size.X + Gap), screen.Y / 2));
        }
    }

    IEnumerable<StatsWidgetController> Shown => _allWidgetControllers.Values.Where(static widget => widget.SceneObject.ActiveSelf);
}
