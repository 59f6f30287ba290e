/*
 * Binds the tooltip's context to the bubble and joins MayClose to the back button for as long as
 * that context is bound. Showing lifts the canvas to dialog priority, and a turn of the screen
 * hides it again. Going into hiding releases the canvas context, and the release has to undo both
 * bindings.
 */
namespace Vantro.Client.UI;

/// <summary>The screen around the tooltip: a click anywhere closes it, but for one on a link.</summary>
public class TooltipViewController : ViewController<ITooltipContext>, IDataContextProvider
{
    [Stored] TooltipWidget _tooltipWidget;
    [Stored] BackButtonViewController _backButtonViewController;
    [Stored] Label _descriptionText;

    /// <summary>Null once it has closed.</summary>
    public ITooltipContext? Shown => m_context;

    /// <summary>Whether it still appears.</summary>
    public bool IsComing => m_context != null && canvasController is { TargetState: VisibilityState.Visible, VisibilityState: not VisibilityState.Visible };

    public void Close() => canvasController.Hide();

    protected override void OnDidBindCanvasContext()
    {
        _tooltipWidget.BindDataContext(this, m_context);
        _backButtonViewController.OnBackButtonClicked += MayClose;
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        _tooltipWidget.ReleaseDataContext();
        _backButtonViewController.OnBackButtonClicked -= MayClose;
    }

    protected override void AboutToShow()
    {
        ScreenManager.MoveOnTop(canvasController, UIPriority.Dialog);
        Hear(ref ScreenManager.ScreenOrientationChangedEvent, OnScreenOrientationChanged);
    }

    protected override void AboutToHide()
    {
        canvasController.ReleaseDataContext();
    }

    void OnScreenOrientationChanged(ScreenOrientation orientation) => canvasController.Hide();

    /// <summary>
    /// BackButtonViewController asks this at a press, by button or by key, and takes false as a
    /// refusal: with a link of the description under the mouse the link is followed and the tooltip
    /// stays.
    /// </summary>
    bool MayClose()
    {
        if (_descriptionText.LinkAt(Mouse.Position) is not { } link)
            return true;

        OrvexApp.Follow(link);
        return false;
    }
}
