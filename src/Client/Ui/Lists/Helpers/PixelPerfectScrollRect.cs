namespace Vantro.Orvex.UI;

/// <summary>Marks a scroll view in templates.</summary>
public class PixelPerfectScrollRect : Behaviour
{
    [Stored] ScrollView _scrollRect;

    public ScrollView ScrollRect => _scrollRect;
}
