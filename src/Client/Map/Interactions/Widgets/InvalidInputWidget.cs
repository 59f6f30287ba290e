/*
 * Shows the reason held in the context, the place's name and a bookmark for it, over the tapped
 * place.
 */
namespace Vantro.Orvex.Navigation;

/// <summary>Says why the chosen fleet can't do what the player wants.</summary>
public class InvalidInputWidget : MapPanelWidget
{
    [Stored] Animator _animator;
    [Stored] TextLocalizer _fleetMessageText;
    [Stored] BookmarkWidget _bookmarkWidget;

    protected override bool IsFollowing => m_context.InputInteractionType is InputInteractionType.InvalidAction or InputInteractionType.InvalidFleetSelection;

    protected override void SetWidgetData()
    {
        if (IsFollowing)
        {
            NamePlace();
            _fleetMessageText.SetContext(m_context.InvalidActionTextContext);
            _bookmarkWidget.BindDataContext(DataProvider, CreateBookmark());
        }

        // Runs outside the check as well, because a widget that no longer applies has to play its
        // way out.
        ShowBy(_animator, IsFollowing);
    }
}
