/*
 * Makes one button for each window found below _windows and decides which of them can be used at
 * the present moment. Button clicks, function keys and the console's toggle all end in the private
 * Press, which toggles the window and hides the list if that opened it. Each update compares the
 * moment with the stored _time and passes changes on to the buttons, which hide themselves and
 * close their windows. The error log's Changed event keeps the badge of the error window up to
 * date.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>The list of all tools, each of which stands in a window of its own. Which there are, the files NAME.tool.xml say.</summary>
public sealed class ToolList : Behaviour
{
    /// <summary>Seconds between two looks at how the game runs.</summary>
    const double Pace = 0.5;

    [Stored] SceneObject _list;
    [Stored] Label _now;
    [Stored] Transform _buttonsPanel;
    [Stored] Transform _windows;
    [Stored] ToolButton _tool;

    readonly List<ToolButton> _tools = [];
    List<ToolWindow> _all = [];
    DebugConsoleRoot Root => Above(ref field);
    ToolTime? _time;
    double _nextLook;

    protected override void OnCreated()
    {
        // Closed windows are inactive objects, so without includeInactive they would get no
        // button.
        _all = [.. _windows.GetComponentsInChildren<ToolWindow>(includeInactive: true).OrderBy(static window => window.Title, System.StringComparer.Ordinal)];
        foreach (var window in _all)
        {
            var button = Instantiate(_tool, _buttonsPanel);
            button.Show(window, Press);
            _tools.Add(button);
        }

        _list.SetActive(false);
        Root.Errors.Changed += CountErrors;
        CountErrors();
        // Comes after the loop because it needs the buttons. _time is still null here, so this
        // first call always reaches them and gives _time the value that Press relies on.
        ShowThoseOfUse();
    }

    protected override void OnUpdate()
    {
        // Runs before the early return, since a window can be open while the list is hidden and
        // must still close when its time is over.
        ShowThoseOfUse();
        if (!_list.ActiveSelf || Clock.RealTime < _nextLook)
            return;

        _nextLook = Clock.RealTime + Pace;
        // The report is in seconds: 0.045 is shown as 45 ms. Before the game server is
        // initialized, 0 is shown.
        var ping = Hub.App.GameServerInitialized ? ConnectivityManager.Instance.GetLastConnectivityReport().RoundTripTimeSeconds * 1000 : 0;
        _now.Text = $"{SectionManager.Current}     {1 / Clock.SmoothDelta:N0} fps     {ping:N0} ms";
    }

    public void Toggle()
    {
        _list.SetActive(!_list.ActiveSelf);
        foreach (var window in _all.Where(static window => window.GoesWithList))
            window.Close();
    }

    public void ToggleConsole() => Press(WindowOf<DevConsoleController>());

    /// <summary>The tool that has the key as its own.</summary>
    public void Press(Key key)
    {
        // If two windows share a key, the one whose title sorts first answers.
        if (_all.Find(window => window.Key == key) is { } window && window.IsOfUse(_time!.Value))
            Press(window);
    }

    /// <summary>The list makes room for what it opens.</summary>
    void Press(ToolWindow window)
    {
        window.Toggle();
        if (window.IsOpen)
            _list.SetActive(false);
    }

    void ShowThoseOfUse()
    {
        var login = LoginSequence.Instance;
        // The login stage wins over a running session; with neither, only tools marked Always
        // remain.
        var time = login != null && login.CurrentLoginStage == LoginSequence.LoginStage.LoginDetails ? ToolTime.Login : Root.IsInGame ? ToolTime.Session : ToolTime.Always;
        if (time == _time)
            return;

        _time = time;
        _tools.ForEach(tool => tool.ShowAt(time));
    }

    void CountErrors()
    {
        // Adds up the count of each entry: two entries with counts of 3 and 1 give a badge of 4.
        var count = Root.Errors.Errors.Sum(static error => error.Count);
        WindowOf<ErrorPanel>().Badge = count > 0 ? $"{count}" : "";
    }

    /// <summary>
    /// Single throws unless exactly one window has the component on its own object, so the console
    /// and the error panel must each stand in one window.
    /// </summary>
    ToolWindow WindowOf<T>() where T : Behaviour => _all.Single(static window => window.GetComponent<T>() != null);
}
