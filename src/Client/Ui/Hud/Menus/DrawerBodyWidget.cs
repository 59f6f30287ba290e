using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Notifications;

namespace Vantro.Orvex.HUD;

/// <summary>The buttons of the drawer.</summary>
public class DrawerBodyWidget : Widget<ThumbMenuContext>, IDataContextProvider
{
    [Stored] BaseListContainer _subActionWidgets = null!;
    [Stored(Optional = true)] NotificationPipWidgetHelper? _pipWidget;

    protected override void OnAboutToReleaseContext() => _subActionWidgets.ClearContents();

    protected override void SetWidgetData()
    {
        if (_pipWidget != null)
            _pipWidget.PipType = m_context.PipTypeMask;
        _subActionWidgets.ClearAndGenerateContents(this, m_context.Property);
    }
}
