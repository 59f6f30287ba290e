using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Vantro.Orvex.UI;

/// <summary>Marks a scroll view in templates.</summary>
public class PixelPerfectScrollRect : Behaviour
{
    [Stored(Optional = true)] ScrollView? _scrollRect;

    public ScrollView? ScrollRect => _scrollRect;
}
