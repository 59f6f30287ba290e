/*
 * Posts a game event for the end of a show and another for the end of a hide, by joining the
 * events of the CanvasController on the same object when it starts.
 */
namespace Vantro.Client.UI;

/// <summary>Tells the tutorial when the screen beside it was shown and hidden.</summary>
public class CanvasControllerEventTrigger : Behaviour
{
    [Stored(Optional = true)] HashedGameEvent? _onCanvasControllerDidShow;
    [Stored(Optional = true)] HashedGameEvent? _onCanvasControllerDidHide;

    CanvasController? _canvasController;

    protected override void OnStarted()
    {
        _canvasController = GetComponent<CanvasController>();
        // The tutorial is asked once, at the start; if it isn't active then, nothing is joined and
        // no event is posted later.
        if (!TutorialManager.IsActive || _canvasController == null)
            return;

        if (_onCanvasControllerDidShow != null)
            _canvasController.DidShowEvent += OnDidShow;
        if (_onCanvasControllerDidHide != null)
            _canvasController.DidHideEvent += OnDidHide;
    }

    void OnDidShow(IVisibilityHandler screen, object? context) => Post(_onCanvasControllerDidShow);
    void OnDidHide(IVisibilityHandler screen, object? context) => Post(_onCanvasControllerDidHide);

    static void Post(HashedGameEvent? gameEvent)
    {
        if (gameEvent != null)
            gameEvent.Post();
    }
}
