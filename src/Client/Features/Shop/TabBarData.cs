using System.Collections;
using System.Collections.Generic;

namespace Vantro.Orvex.Shop;

/// <summary>The tabs of one section, and which is open.</summary>
public class TabBarData<T> : ITabBar
{
    public List<T> TabContexts { get; set; } = [];
    public IList DataTabs => TabContexts;
    public int Pip { get; set; }
    public PipTypeFilter[]? Pips { get; set; }
    public int SelectedTabIndex { get; set; }
    public InputAction[]? ShortcutInputActions => null;
}
