/*
 * Carries the chosen tab between the context of a screen and its tab bar, both ways. Binding
 * builds the tabs, selects the one that the context names and equips each; afterwards a change in
 * the bar is told to listeners, dismisses the pips of the tab being left and is written to the
 * context. With automatic binding this happens both when the canvas context is bound and when the
 * screen is about to show; otherwise BindDataContext has to be called from outside. Hiding
 * remembers the open tab for the way back.
 */
namespace Vantro.Client.UI;

/// <summary>Fills the tabs of a screen from its context, and keeps there which one is open.</summary>
public class TabBarViewController : ViewController<ITabBar>
{
    const int None = -1;

    [Stored] TabBar _tabBar;
    [Stored(Optional = true)] TutorialTabConfiguration? _tutorialTabConfiguration;

    /// <summary>Takes the screen's own context, at each show anew.</summary>
    [Stored] bool _isAutoBind = true;

    /// <summary>Opened whatever the context says; -1 for none.</summary>
    [Stored] int _defaultSelectedTabIndex = None;

    IDataContextProvider? _localProvider;
    ITabBar? _localContext;

    /// <summary>Was open when the player was led away, and is again on the way back.</summary>
    int _leftTabIndex = None;

    /// <summary>A handler is held once.</summary>
    public HubEvent<int, object?> DidChangeSelectedTabEvent;

    public TabBar TabBar => _tabBar;
    /// <summary>
    /// False as well when there are no sections or no activation.
    /// </summary>
    static bool IsOnWayBack => Sections is { Activation.isGoBackStep: true };

    protected override void OnCreated()
    {
        base.OnCreated();
        _tabBar.ListInitializedEvent += OnListInitializedEventHandler;
    }

    public virtual void BindDataContext(IDataContextProvider? provider, object? context)
    {
        _localProvider = provider;
        // Another kind of context leaves the tabs as they are.
        if (context is not ITabBar tabs)
            return;

        _localContext = tabs;
        // Written to the context first, as the selection below reads it from there.
        if (_leftTabIndex != None && IsOnWayBack)
            tabs.SelectedTabIndex = _leftTabIndex;

        _tabBar.ClearAndGenerateContents(_localProvider, tabs.DataTabs);
        _tabBar.SelectElement(tabs.SelectedTabIndex);
        // Attached after the stored tab is selected, so that after a release this selection isn't
        // taken for a choice of the player.
        _tabBar.SelectedElementChangedEvent += SelectedElementChangedEventHandler;
        OnListInitializedEventHandler();
        // Comes after the handler is attached, so a change made here is told and stored in the
        // context like a click.
        if (_defaultSelectedTabIndex != None)
            _tabBar.SelectElement(_defaultSelectedTabIndex);
    }

    public virtual void ReleaseDataContext()
    {
        _tabBar.SelectedElementChangedEvent -= SelectedElementChangedEventHandler;
        _localProvider = null;
        _localContext = null;
    }

    /// <summary>
    /// Does nothing when there are no pips, the index lies outside them, or the entry is empty or
    /// yields no pip type.
    /// </summary>
    public void DismissTabPips(int tabIndex, bool force)
    {
        var pips = _localContext?.Pips;
        if (pips != null && tabIndex >= 0 && tabIndex < pips.Length && pips[tabIndex]?.GetPipType(0) is { } pipType)
            Hub.PipManager.DismissPips(pipType, force);
    }

    protected override void AboutToShow()
    {
        BindToScreen();
        // Cleared only after binding has read it, so a remembered tab serves a single show.
        _leftTabIndex = None;
    }

    protected override void AboutToHide()
    {
        if (m_context == null)
            return;
        // Leaving by going back forgets the tab; leaving in any other way remembers it.
        _leftTabIndex = IsOnWayBack ? None : m_context.SelectedTabIndex;
        DismissTabPips(m_context.SelectedTabIndex, force: false);
    }

    protected override void OnDidBindCanvasContext() => BindToScreen();

    protected override void OnAboutToReleaseCanvasContext() => ReleaseDataContext();

    void BindToScreen()
    {
        if (_isAutoBind)
            BindDataContext(null, m_context);
    }

    void OnListInitializedEventHandler()
    {
        // The list can report its tabs before a context is bound. BindDataContext calls this again
        // once there is one.
        if (_localContext == null || _tabBar.Instances == null)
            return;

        for (var i = 0; i < _tabBar.Instances.Count; i++)
            Equip(_localContext, _tabBar.Instances[i].SceneObject, i);
    }

    /// <summary>Gives a tab its badge, the hint of its key, and the name by which the tutorial finds it.</summary>
    void Equip(ITabBar tabs, SceneObject tab, int index)
    {
        // A missing list makes the comparison false, just as one that is too short: with three
        // tabs and two pips the third tab is left alone.
        if (index < tabs.Pips?.Length && tab.GetComponent<NotificationPipWidgetHelper>() is { } pip)
            pip.PipType = tabs.Pips[index];
        if (index < tabs.ShortcutInputActions?.Length && tab.GetComponent<ShortcutKeybindHint>() is { } hint)
            hint.SetInputAction(tabs.ShortcutInputActions[index]);
        // The number counts from 0, so the third tab gets the prefix followed by 2. Moving tabs
        // therefore changes the ids that the tutorial looks for.
        if (_tutorialTabConfiguration != null && tab.GetComponent<TutorialUIComponent>() is { } tutorial)
            (tutorial.TutorialId, tutorial.MaskSettings) = (_tutorialTabConfiguration.IdPrefix + index, _tutorialTabConfiguration.MaskSettings);
    }

    void SelectedElementChangedEventHandler(int tabIdx, object? tab)
    {
        // Listeners are told while the context still holds the former index; the new one is in the
        // argument.
        DidChangeSelectedTabEvent.Raise(tabIdx, tab);
        if (m_context == null)
        {
            Debug.LogError("Context is null :TabBarViewController:");
            return;
        }

        // The context still names the tab being left, and it is that tab's pips that go. Storing
        // the new index first would dismiss those of the tab just opened.
        DismissTabPips(m_context.SelectedTabIndex, force: true);
        m_context.SelectedTabIndex = tabIdx;
    }
}
