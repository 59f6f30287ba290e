/*
 * Turns a tap on the label into a link lookup; where no link lies, the tap does nothing.
 */
namespace Vantro.Orvex.GameNews;

/// <summary>Follows the links in an article.</summary>
public class GameNewsMessageLinkHelper : Behaviour, IPointerClickHandler
{
    [Stored] Label _tmpText;

    public void OnPointerClick(PointerEvent e)
    {
        if (_tmpText.LinkAt(e.Position) is { } link)
            GameNewsManager.Instance.OpenNewsLink(link);
    }
}
