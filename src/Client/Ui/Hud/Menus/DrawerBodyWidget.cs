namespace Vantro.Orvex.HUD;

/// <summary>The buttons of the drawer.</summary>
public class DrawerBodyWidget : Widget<ThumbMenuContext>, IDataContextProvider
{
    [Stored] BaseListContainer _subActionWidgets;
    [Stored] NotificationPipWidgetHelper _pipWidget;

    protected override void OnAboutToReleaseContext() => _subActionWidgets.ClearContents();

    protected override void SetWidgetData()
    {
        _pipWidget.PipType = m_context.PipTypeMask;
        _subActionWidgets.ClearAndGenerateContents(this, m_context.Property);
    }
}
