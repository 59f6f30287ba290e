#nullable enable
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Vantro.Client.Cinematic;

/// <summary>Lies over a storyboard that can be cut short: a button says so, and a tap anywhere does it.</summary>
public class SkipReveal : ViewController<StoryboardBase>
{
    [Stored] Button _skipAreaButton = null!;
    [Stored] GenericButtonWidget _skipButton = null!;

    protected override void AboutToShow()
    {
        base.AboutToShow();
        _skipAreaButton.Clicked.Add(Skip);
        _skipButton.SubscribeToOnClick(Skip);
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        _skipAreaButton.Clicked.Remove(Skip);
        _skipButton.UnsubscribeFromOnClick(Skip);
    }

    void Skip()
    {
        if (CanvasContext != null)
            CanvasContext.TrySkipSequence();
    }
}
