using System;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Vantro.Orvex.Bookmarks;

/// <summary>A button that keeps the place of its panel, or opens what the player has noted there.</summary>
public class BookmarkWidget : Widget<Bookmark>
{
    [Stored(Optional = true)] Button _button;

    public event Action BookmarkClickedEvent;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (_button == null)
            _button = GetComponent<Button>();
        if (_button != null)
            _button.Clicked.Add(Open);
    }

    void Open()
    {
        if (Context == null)
            return;

        BookmarkClickedEvent?.Invoke();
        BookmarksManager.Instance.ViewExistingBookmark(Context);
    }
}
