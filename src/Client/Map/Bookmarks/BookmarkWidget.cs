using System;
using Vantro.Client.Core;
using Vantro.Client.UI;

namespace Vantro.Orvex.Bookmarks;

[NotBuilt]
public class BookmarkWidget : Widget<Bookmark>
{
    public event Action BookmarkClickedEvent { add { } remove { } }
}
