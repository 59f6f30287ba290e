/*
 * Switches between the two report panels and writes the number of new reports on their tabs. The
 * tab bar reports a selection by index, which decides the active panel, while the pip manager's
 * counts feed the tabs' words, at the start and whenever one of the two changes.
 */
namespace Vantro.Orvex.Inbox;

/// <summary>The reports of battles, and of ships that were lost to a system's hazards, a tab for each.</summary>
public class InboxMainViewController : ViewController<InboxContext>
{
    [Stored] TabBar _tabBar;

    /// <summary>The options stand in the order of <see cref="InboxTabOptions"/>. Their words get the number of new reports.</summary>
    [Stored] GenericButtonContext[] _tabOptions = [];
    [Stored] SceneObject _combatReports;
    [Stored] SceneObject _hazardReports;

    /// <summary>
    /// Kept between showings, so the inbox opens again on the tab that was left.
    /// </summary>
    InboxTabOptions _currentTab;

    /// <summary>
    /// The values are also indexes into the tab bar and the options, cast both ways, so a new order
    /// here needs the same order there.
    /// </summary>
    public enum InboxTabOptions
    {
        BattleReports, HazardReports
    }

    static PipManager Pips => Hub.PipManager;

    protected override void AboutToShow()
    {
        Hear(ref Pips.PipCountChanged, PipCountChanged);
        UpdatePipCounts();
        _tabBar.ClearAndGenerateContents(null, _tabOptions);
        _tabBar.SelectElement((int)_currentTab);
        Hear(ref _tabBar.SelectedElementChangedEvent, SelectedElementChangedEventHandler);
        // The selection above is made before its event is heard, so the panels are set by a direct
        // call.
        SelectedElementChangedEventHandler((int)_currentTab, null);
    }

    void SelectedElementChangedEventHandler(int index, object? data)
    {
        _currentTab = (InboxTabOptions)index;
        if (_currentTab is not (InboxTabOptions.BattleReports or InboxTabOptions.HazardReports))
            return;
        _combatReports.SetActive(_currentTab == InboxTabOptions.BattleReports);
        _hazardReports.SetActive(_currentTab == InboxTabOptions.HazardReports);
    }

    void PipCountChanged(PipType pipType, long count)
    {
        if (pipType is PipType.InboxBattleReports or PipType.InboxHazardReports)
            UpdatePipCounts();
    }

    void UpdatePipCounts()
    {
        Show(InboxTabOptions.BattleReports, PipType.InboxBattleReports);
        Show(InboxTabOptions.HazardReports, PipType.InboxHazardReports);
        _tabBar.RefreshAppearance();

        void Show(InboxTabOptions tab, PipType pip)
        {
            var count = Pips.GetPipCount(pip);
            // A count of 3 becomes (3), and 0 becomes an empty text, so a tab without new reports
            // shows no number.
            _tabOptions[(int)tab].MainTextContext?.TextParameters = [count > 0 ? $"({count})" : ""];
        }
    }
}
