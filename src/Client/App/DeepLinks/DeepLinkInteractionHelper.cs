namespace Vantro.Orvex.DeepLinking;

/// <summary>Follows the links in a text, into the game or to the browser.</summary>
public class DeepLinkInteractionHelper : Behaviour, IPointerClickHandler
{
    [Stored] Label _tmpText;

    public void OnPointerClick(PointerEvent e)
    {
        if (_tmpText.LinkAt(e.Position) is { } link)
            OrvexApp.Follow(link);
    }
}
