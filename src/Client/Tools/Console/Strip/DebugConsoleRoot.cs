/*
 * Puts a button in the list for each tool window found under _windows, and keeps the buttons, the
 * status line and the error badge in step with the game. OnCreated collects the windows once, and
 * everything later works from that collection. The session events only set a flag, which OnUpdate
 * reads together with the login stage to choose the buttons that fit the moment. Errors reports
 * its changes to ShowErrors, which lights the handle and marks the window of the error panel.
 */
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Login;

namespace Vantro.Client.Tools;

/// <summary>
/// The tools of developers, over the game: a handle at its edge opens the list, and each tool stands in a window of its own. Which tools there are,
/// the files NAME.tool.xml say.
/// </summary>
public sealed class DebugConsoleRoot : Behaviour
{
    /// <summary>Seconds between two looks at how the game runs.</summary>
    const double Pace = 0.5;

    [Stored] Button _toolsButton = null!;
    [Stored] SceneObject _list = null!;

    /// <summary>On the handle once something went wrong.</summary>
    [Stored] SceneObject _fault = null!;
    [Stored] Label _now = null!;
    [Stored] Transform _buttonsPanel = null!;
    [Stored] Transform _windows = null!;
    [Stored] ToolButton _tool = null!;
    [Stored] ElementPicker _picker = null!;

    readonly List<ToolButton> _tools = [];
    List<ToolWindow> _all = [];
    bool _isInGame;
    /// <summary>
    /// Null until the first update, so that the first comparison always differs and the buttons get
    /// their state.
    /// </summary>
    ToolTime? _time;
    double _nextLook;

    public ToolWindow DevConsole { get; private set; } = null!;

    public ElementPicker Picker => _picker;

    public ErrorLog Errors { get; } = new();

    protected override void OnCreated()
    {
        // Inactive windows count too, or a closed one would get no button. The ordinal order of
        // titles is also the order of the buttons.
        _all = [.. _windows.GetComponentsInChildren<ToolWindow>(includeInactive: true).OrderBy(static window => window.Title, System.StringComparer.Ordinal)];
        DevConsole = WindowOf<DevConsoleController>();
        foreach (var window in _all)
        {
            var button = Instantiate(_tool, _buttonsPanel);
            button.Show(window, Press);
            _tools.Add(button);
        }

        _list.SetActive(false);
        _toolsButton.Clicked.Add(ToggleTools);
        LifecycleManagerEvents.GameSessionStartedEvent += BeginGame;
        LifecycleManagerEvents.GameSessionEndedEvent += EndGame;
        Errors.Changed += ShowErrors;
    }

    protected override void OnUpdate()
    {
        var login = LoginSequence.Instance;
        // The login form goes before a running session, and Always is what remains when neither
        // holds.
        var time = login != null && login.CurrentLoginStage == LoginSequence.LoginStage.LoginDetails ? ToolTime.Login : _isInGame ? ToolTime.Session : ToolTime.Always;
        if (time != _time)
        {
            _time = time;
            _tools.ForEach(tool => tool.ShowAt(time));
        }

        if (!_list.ActiveSelf || Clock.RealTime < _nextLook)
            return;

        _nextLook = Clock.RealTime + Pace;
        // The report gives seconds: 0.085 is shown as 85 ms. Before the game server is initialized
        // there is no report to ask for, and 0 stands in.
        var ping = Hub.App.GameServerInitialized ? ConnectivityManager.Instance.GetLastConnectivityReport().RoundTripTimeSeconds * 1000 : 0;
        _now.Text = $"{Hub.SectionManager.CurrentSection}     {1 / Clock.SmoothDelta:N0} fps     {ping:N0} ms";
    }

    protected override void OnDestroyed()
    {
        LifecycleManagerEvents.GameSessionStartedEvent -= BeginGame;
        LifecycleManagerEvents.GameSessionEndedEvent -= EndGame;
        Errors.Dispose();
    }

    public void ToggleTools()
    {
        _list.SetActive(!_list.ActiveSelf);
        foreach (var window in _all.Where(static window => window.GoesWithList))
            window.Close();
    }

    /// <summary>The list makes room for what it opens.</summary>
    void Press(ToolWindow window)
    {
        window.Toggle();
        if (window.IsOpen)
            _list.SetActive(false);
    }

    void BeginGame() => _isInGame = true;

    void EndGame() => _isInGame = false;

    void ShowErrors()
    {
        // Repeats count: one error seen three times and another seen once make a badge of 4.
        var count = Errors.Errors.Sum(static error => error.Count);
        _fault.SetActive(count > 0);
        WindowOf<ErrorPanel>().Badge = count > 0 ? $"{count}" : "";
    }

    /// <summary>
    /// Exactly one window must carry T beside its ToolWindow. Single throws if there is none or a
    /// second one.
    /// </summary>
    ToolWindow WindowOf<T>() where T : Behaviour => _all.Single(static window => window.GetComponent<T>() != null);
}
