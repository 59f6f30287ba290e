using System.Collections;

namespace Vantro.Client.UI;

/// <summary>The context of a screen with tabs. The lists for each tab may be shorter than the tabs, or missing.</summary>
public interface ITabBar
{
    /// <summary>What each tab shows.</summary>
    IList? DataTabs { get; }
    int Pip { get; }

    /// <summary>What the badge of each tab counts.</summary>
    PipTypeFilter?[]? Pips { get; }
    int SelectedTabIndex { get; set; }

    /// <summary>The key that opens each tab.</summary>
    InputAction?[]? ShortcutInputActions { get; }
}
