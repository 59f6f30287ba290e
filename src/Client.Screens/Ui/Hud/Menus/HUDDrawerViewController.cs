namespace Vantro.Orvex.HUD;

/// <summary>The drawer: the player's name, level and power, and below them the ways to all parts of the game.</summary>
public class HUDDrawerViewController : ViewController<HUDDrawerUIContext>, IDataContextProvider
{
    [Stored] DrawerBodyWidget _drawerBodyViewController;
    [Stored] UserProfileDataWidget _userProfileDataWidget;
    [Stored] HudVisibilityController _panel;

    /// <summary>Would cover the open drawer.</summary>
    [Stored] Hint _hint;

    protected override void OnCreated()
    {
        base.OnCreated();
        _panel.AboutToShowPanelEvent += _ =>
        {
            _hint.Enabled = false;
            canvasController.RefreshAppearance();
        };
        _panel.AboutToHidePanelEvent += _ => _hint.Enabled = true;
        canvasController.DidShowEvent += OnDidShow;
        canvasController.DidHideEvent += OnDidHide;
    }

    protected override void AboutToShow()
    {
        if (m_context == null)
            return;
        _drawerBodyViewController.BindDataContext(this, m_context.DrawerContext);
        if (m_context.UserData != null)
            _userProfileDataWidget.BindDataContext(this, m_context.UserData);
    }

    /// <summary>Lets the power change only now, before the player's eyes.</summary>
    void OnDidShow(IVisibilityHandler screen, object? context) =>
        SemaphoreManager.ClearSemaphore(MilitaryMightWidget.BlockingHash);

    void OnDidHide(IVisibilityHandler screen, object? context)
    {
        SemaphoreManager.RaiseSemaphore(MilitaryMightWidget.BlockingHash);
        _userProfileDataWidget.ReleaseDataContext();
    }
}
