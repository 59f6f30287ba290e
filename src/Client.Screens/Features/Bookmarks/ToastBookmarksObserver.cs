/*
 * Turns the saved and failed events of BookmarksManager into toasts. Listen subscribes to both,
 * and each handler passes its own text to Tell, so the two outcomes differ in wording but share
 * icon and style.
 */
namespace Vantro.Orvex.HUD;

/// <summary>Whether a place of the map was kept.</summary>
public class ToastBookmarksObserver : ToastObserver
{
    protected override void Listen()
    {
        BookmarksManager.BookmarkSavedEvent += BookmarkSavedEventHandler;
        BookmarksManager.BookmarkSaveFailedEvent += BookmarkFailedToSaveEventHandler;
    }

    void BookmarkSavedEventHandler(Bookmark bookmark) => Tell(_localeSettings.BookmarkSavedContext);

    void BookmarkFailedToSaveEventHandler(Bookmark bookmark) => Tell(_localeSettings.BookmarkFailedToSaveContext);

    void Tell(LocaleTextContext text) => EnqueueToast(new Toast(ToastState.Standard, text, _localeSettings.BookmarkIconId, null, GameEvents.TOASTS_SHOW_NEUTRAL));
}
